import { backToPage } from '@/common/navigation/backToPage'
import { nav } from '@/router'

const path = '/pages/my/cloud-billing/index'

/** The home page of cloud billing, whose date tells whether an order went through. */
export const home = {
  name: '云发单首页',
  async open(): Promise<void> {
    if (!(await backToPage(path))) await nav.redirect(path)
  },
}
