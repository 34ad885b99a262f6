import { backToPage } from '@/common/navigation/backToPage'
import { nav } from '@/router'
import { useCloudBillStore } from '@/store/modules/cloudBill'

const path = '/pages/my/cloud-billing/index'

/** The home page of cloud billing. Its expiry date shows the user whether an order was successful. */
export const cloudBillingHome = {
  name: '云发单首页',
  async open(): Promise<void> {
    // Otherwise the old expiry date would look as if the order had failed.
    useCloudBillStore().forgetDevice()
    if (!(await backToPage(path))) await nav.redirect(path)
  },
}
