import { bus } from '@/base/bus'
import { backToPage } from '@/common/navigation/backToPage'
import { storage } from '@/platform/storage'
import { nav, type PagePath } from '@/router'
import { useCloudBillStore } from '@/store/modules/cloudBill'

const cloudBilling: PagePath = '/pages/my/cloud-billing/index'
const pageByTarget = new Map<string, PagePath>([
  ['cloud-billing', cloudBilling],
  ['gift-home', '/pages/platform/lj'],
  ['gift-record', '/pages/platform/lj-bill'],
])

/** Goes back to the page if it's open, so that it and the pages beneath it keep their state. Otherwise opens it. */
async function restorePageStack(page: PagePath): Promise<void> {
  if (await backToPage(page)) return
  const open = nav.topRoute() === 'pages/webview/alipay' ? nav.redirect : nav.push
  const opened = await open(page)
  if (opened === 'failed') await nav.relaunch(page)
}

/** Opens the page that belongs to a payment when the user returns from Alipay. */
export async function handleAlipayReturn({
  target = '',
  orderNo = '',
}: {
  target?: string
  orderNo?: string
}): Promise<void> {
  const page = pageByTarget.get(target)
  if (!page) {
    console.debug('未知支付宝回调target，已忽略:', target)
    return
  }
  // Otherwise the page would show the device's old expiry date, as if the payment had failed.
  if (page === cloudBilling) useCloudBillStore().forgetDevice()
  else {
    // The gift-money pages reload if this is set, because it means that the user has returned from a payment.
    storage.set('LJ_ALIPAY_RETURN_TARGET', { target, orderNo })
    bus.emit('balance:moved')
  }
  await restorePageStack(page)
}
