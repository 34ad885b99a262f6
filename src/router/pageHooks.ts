import { type InjectionKey, inject, onBeforeMount, onScopeDispose } from 'vue'
import type { Listeners } from '@/base/listeners'
import type { Page } from './page'
import type { ScrollArea } from './scrollArea'
import type { Query } from './types'

export const PAGE: InjectionKey<Page> = Symbol('page')
/** Provided by a part of the page that has its own scroller. */
export const SCROLL_AREA: InjectionKey<ScrollArea> = Symbol('scroll area')

/** Returns the page that contains the component. Must be called in a component's setup. */
export function usePage(): Page {
  const page = inject(PAGE, null)
  if (!page) throw new Error('usePage() was called outside of a page')
  return page
}

/** Returns what scrolls the component: the scroll area around it or, if there is none, the page. */
export const useScrollArea = (): ScrollArea => inject(SCROLL_AREA, null) ?? usePage()

/** Called with the page's query, before the page shows for the first time. */
export function onLoad(listener: (query: Query) => unknown): void {
  const { query } = usePage()
  onBeforeMount(() => listener(query))
}

/**
 * Creates the hook for an event of pages: `onShow(listener)`. The listener is removed when the component is unmounted.
 */
const pageHook =
  <Payload>(listenersOf: (events: Page['events']) => Listeners<Payload>) =>
  (listener: (payload: Payload) => void): void => {
    onScopeDispose(listenersOf(usePage().events).add(listener))
  }

/**
 * Called when the user sees the page: it has opened, the page above it has closed, or the app has
 * come back to the foreground.
 */
export const onShow = pageHook(({ show }) => show)
/** Called once, when the page has been mounted. If the user sees the page by then, `onShow` is called first. */
export const onReady = pageHook(({ ready }) => ready)
/**
 * Called when another page covers this one, or when the app goes to the background. If the page closes,
 * only `onUnload` is called.
 */
export const onHide = pageHook(({ hide }) => hide)
export const onUnload = pageHook(({ unload }) => unload)

/** Like `pageHook`, for events of the scroll area around the component or, if there is none, of the page. */
const areaHook =
  <Payload>(listenersOf: (events: ScrollArea['events']) => Listeners<Payload>) =>
  (listener: (payload: Payload) => void): void => {
    onScopeDispose(listenersOf(useScrollArea().events).add(listener))
  }

/** Called with the scroll position in px. */
export const onPageScroll = areaHook(({ scroll }) => scroll)
export const onPageResize = areaHook(({ resize }) => resize)
export const onReachBottom = areaHook(({ reachBottom }) => reachBottom)

/** Called with the index of the tapped button on the native bar. */
export const onBarButtonTap = pageHook(({ barButtonTap }) => barButtonTap)
