import { tellUnknown } from '@/common/answers/tellUnknown'
import { refusalOf } from '@/common/service/client'
import { createDeviceOrder, type DeviceOrderRequest } from '@/common/service/cloudDevices'
import { askForIdentity } from '@/components/pay/payOrder'
import { nav, showLoading, toast } from '@/router'

/** The home page of cloud billing, whose date tells whether an order went through. */
export async function goHome(): Promise<void> {
  const pages = nav.pages()
  const home = pages.findLastIndex(({ route }) => route === 'pages/my/cloud-billing/index')
  if (home < 0) await nav.redirect('/pages/my/cloud-billing/index')
  else await nav.back(pages.length - 1 - home)
}

/**
 * Opens an order for a device, and answers its number. Without one the user has been told why. `freeAction`: what the order does by
 * itself where it costs nothing, such as "续费". Nobody knows then what became of one whose answer is lost, and he isn't offered a second.
 */
export async function orderDevice(body: DeviceOrderRequest, failure: string, freeAction?: string): Promise<string | undefined> {
  if (!navigator.onLine) return void toast('网络连接失败')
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
    if (!freeAction) return void toast('网络错误,请求超时')
    await goHome()
    void tellUnknown(freeAction, '云发单首页')
  }
}
