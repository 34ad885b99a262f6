import { isPrivacyAgreed } from '@/base/privacy'
import { onFloatIconPageScroll } from '@/common/floatIcons'
import { tracker } from '@/common/tracking'
import { nav, onEveryPage } from '@/router'
import { usePageFloatIconStore } from '@/store/modules/pageFloatIcon'

function reportPageView(): void {
  const page = nav.pages().at(-1)
  if (page) tracker._onPageShow(page.route, page.query)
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
