import type { Component } from 'vue'
import { leaveApp, onHardwareBack, onStatusBarTap } from '@/platform/life'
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
export { hideToast, holdToasts, keepUncovered, toast, toastDone } from './toast'

export const pageStack = createPageStack({
  load: loadPage,
  // Where the app can't go to the background by itself, the browser goes back to what was open before.
  leaveApp: () => leaveApp().catch(() => browserHistory.leave()),
})
const browserHistory = followPageStack(pageStack)

export const nav: Navigation = pageStack.nav
/** The one guard; a new one takes the place of the old. */
export const { setGuard, setForeground } = pageStack

/** Called with the page that is on top after each navigation, also after going back. */
export const afterNavigation: (listener: (to: NavigationTarget) => void) => () => void = pageStack.afterNavigation.add
/** Called with the route of a page that doesn't exist. */
export const onMissingPage: (listener: (url: string) => void) => () => void = pageStack.missingPage.add
/** What every page does beside its own: `onEveryPage('show', ({ route }) => …)`. */
export const onEveryPage = (event: 'show', listener: (page: OpenPage) => void): (() => void) => pageStack.everyPage[event].add(listener)

export const onMiddleButtonTap: (listener: () => void) => () => void = pageStack.middleButtonTap.add
/** Called with the tab's route before it opens, also when it isn't the user who goes there. */
export const onTabSwitch: (listener: (route: string) => void) => () => void = pageStack.tabSwitch.add

/** Draws something of the app's own inside every page, over its contents and under its popups. */
export function drawOverPages(component: Component): void {
  pageStack.state.over = component
}

/** Opens the first page, or after a reload those that were open. Set the guard before. */
export async function startPages(): Promise<void> {
  // Work that isn't saved would be lost, or the answer to a payment.
  reloadWhenOutdated(() => maskedLoading() !== undefined || pageStack.state.open.some(({ leaveChecks }) => leaveChecks.size > 0))
  onHardwareBack(() => void nav.userBack())
  onStatusBarTap(() => pageStack.top()?.scrollTo(0, 300))
  await browserHistory.start()
}
