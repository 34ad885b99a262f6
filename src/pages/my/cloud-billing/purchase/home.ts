import { backToPage } from '@/common/navigation/backToPage'
import { nav } from '@/router'
import { useCloudBillStore } from '@/store/modules/cloudBill'

const path = '/pages/my/cloud-billing/index'

/** The home page of cloud billing, whose date tells whether an order went through. */
export const home = {
  name: '云发单首页',
  async open(): Promise<void> {
    // The date from before the order would look as if it had failed.
    useCloudBillStore().forgetDevice()
    if (!(await backToPage(path))) await nav.redirect(path)
  },
}
