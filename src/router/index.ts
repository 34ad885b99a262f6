import type { Component } from 'vue'
import { leaveApp, onHardwareBack, onStatusBarTap } from '@/platform/lifecycle'
import { followPageStack } from './browserHistory'
import { maskedLoading } from './loading'
import { loadPage, reloadWhenOutdated } from './pageFiles'
import { createPageStack } from './pageStack'
import type { Navigation, NavigationTarget, OpenPage } from './types'

export { interceptBackPress } from './backPress'
export { ask, explain } from './dialog'
export { type Loading, showLoading } from './loading'
export * from './pageHooks'
export { isPageRoute, type PagePath, type PageRoute, pageRows, requiresAuth, routeOf } from './pageTable'
export { previewPictures } from './picturePreview'
export { rpx } from './rpx'
export { hideToast, muteToasts, toast, toastDone, useToastObstacle } from './toast'

export const pageStack = createPageStack({
  load: loadPage,
  // If the app can't go to the background by itself, the browser goes back to the site that was open before.
  leaveApp: () => leaveApp().catch(() => browserHistory.leave()),
})
const browserHistory = followPageStack(pageStack)

export const nav: Navigation = pageStack.nav
/** There is only one guard. Setting a new one replaces it. */
export const { setGuard, setForeground } = pageStack

/** The listener is called after each navigation, also after going back, with the page that is on top then. */
export const afterNavigation: (listener: (to: NavigationTarget) => void) => () => void = pageStack.afterNavigation.add
/** The listener is called with the route of a page that doesn't exist. */
export const onMissingPage: (listener: (url: string) => void) => () => void = pageStack.missingPage.add
/** Adds a listener for the events of all pages: `onEveryPage('show', ({ route }) => …)`. */
export const onEveryPage = (event: 'show', listener: (page: OpenPage) => void): (() => void) =>
  pageStack.everyPage[event].add(listener)

export const onMiddleButtonTap: (listener: () => void) => () => void = pageStack.middleButtonTap.add
/** The listener is called with the route of a tab before it opens, even if the app opens it and not the user. */
export const onTabSwitch: (listener: (route: string) => void) => () => void = pageStack.tabSwitch.add

/** Draws a component inside every page, above its content and below its popups. */
export function drawOverPages(component: Component): void {
  pageStack.state.over = component
}

/** Opens the first page or, after a reload, the pages that were open. The guard must be set before. */
export async function startPages(): Promise<void> {
  // A reload would lose unsaved work, or the response to a request such as a payment.
  const isBusy = () =>
    maskedLoading() !== undefined || pageStack.state.openPages.some(({ leaveChecks }) => leaveChecks.size > 0)
  reloadWhenOutdated(isBusy)
  onHardwareBack(() => void nav.userBack())
  onStatusBarTap(() => pageStack.top()?.scrollTo(0, 300))
  await browserHistory.start()
}
