import { isPrivacyAgreed } from '@/base/privacy'
import { onFloatIconPageScroll } from '@/common/floatIcons'
import { tracker } from '@/common/tracking'
import { nav, onEveryPage } from '@/router'
import type { OpenPage, Query } from '@/router/types'
import { usePageFloatIconStore } from '@/store/modules/pageFloatIcon'

/** Without what nobody else may read: tokens, also those in an address, and the address of a payment. */
export const reportedQuery = ({ route, query }: Pick<OpenPage, 'route' | 'query'>): Query =>
  Object.fromEntries(
    Object.entries(query).filter(
      ([name, value]) => !/token(=|%3D)/i.test(`${name}=${value}`) && !(route === 'pages/webview/alipay' && name === 'url'),
    ),
  )

function reportPageView(): void {
  const page = nav.pages().at(-1)
  if (page) tracker._onPageShow(page.route, reportedQuery(page))
}

/** What every page does beside its own. */
export function followPages(): void {
  onEveryPage('show', () => {
    if (isPrivacyAgreed()) usePageFloatIconStore().scheduleRevealFromStack(200)
    reportPageView()
    setTimeout(reportPageView, 200)
  })
  onEveryPage('hide', () => usePageFloatIconStore().hideForPageLeave())
  onEveryPage('scroll', onFloatIconPageScroll)
}
