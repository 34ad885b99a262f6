import { tellUnknown } from '@/common/answers/tellUnknown'
import { refusalOf } from '@/common/service/client'
import { createDeviceOrder, type DeviceOrderRequest } from '@/common/service/cloudDevices'
import { askForIdentity } from '@/components/pay/payOrder'
import { nav, showLoading, toast } from '@/router'

/** The home page of cloud billing, whose date tells whether an order went through. */
async function goHome(): Promise<void> {
  const pages = nav.pages()
  const home = pages.findLastIndex(({ route }) => route === 'pages/my/cloud-billing/index')
  if (home < 0) await nav.redirect('/pages/my/cloud-billing/index')
  else await nav.back(pages.length - 1 - home)
}

/**
 * Opens an order for a device, and answers its number. Without one the user has been told why. Nobody knows what became of an order
 * whose answer is lost; he isn't offered a second one.
 */
export async function orderDevice(body: DeviceOrderRequest, action: string, failure: string): Promise<string | undefined> {
  // He has to see how it ends.
  const loading = showLoading('处理中...', { locked: true })
  try {
    const { data } = await createDeviceOrder(body)
    loading.hide()
    if (data?.orderNo) return String(data.orderNo)
    toast(failure)
  } catch (reason) {
    loading.hide()
    if (reason instanceof Error) throw reason
    const refusal = refusalOf(reason)
    if (String(refusal?.code) === '10400' && body.payType === 2) return void askForIdentity(refusal?.msg)
    // The client has told of any other refusal.
    if (refusal) return
    await goHome()
    void tellUnknown(action, '云发单首页')
  }
}
