import { type InjectionKey, inject, onBeforeMount, onScopeDispose } from 'vue'
import type { Listeners } from '@/base/listeners'
import type { Page } from './page'
import type { ScrollArea } from './scrollArea'
import type { Query } from './types'

export const PAGE: InjectionKey<Page> = Symbol('page')
/** Given by a part of the page that scrolls by itself. */
export const SCROLL_AREA: InjectionKey<ScrollArea> = Symbol('scroll area')

/** The page in which a component or composable lies. Call it in the set-up. */
export function usePage(): Page {
  const page = inject(PAGE, null)
  if (!page) throw new Error('Not inside a page')
  return page
}

/** What scrolls the component: the page, or the scroll area around it. */
export const useScrollArea = (): ScrollArea => inject(SCROLL_AREA, null) ?? usePage()

/** With the page's query, before it shows for the first time. */
export function onLoad(listener: (query: Query) => unknown): void {
  const { query } = usePage()
  onBeforeMount(() => listener(query))
}

const hook =
  <News>(listenersOf: (events: Page['events']) => Listeners<News>) =>
  (listener: (news: News) => void): void => {
    onScopeDispose(listenersOf(usePage().events).add(listener))
  }

/** The page is what the user sees now: it opened, the page over it closed, or the app came back to the foreground. */
export const onShow = hook(({ show }) => show)
/** Once, after the first show. */
export const onReady = hook(({ ready }) => ready)
/** Another page covers this one, or the app went to the background. A page that closes gets only onUnload. */
export const onHide = hook(({ hide }) => hide)
export const onUnload = hook(({ unload }) => unload)

const areaHook =
  <News>(listenersOf: (events: ScrollArea['events']) => Listeners<News>) =>
  (listener: (news: News) => void): void => {
    onScopeDispose(listenersOf(useScrollArea().events).add(listener))
  }

// Of the page, or of the scroll area around the component.

/** With the distance scrolled, in px. */
export const onPageScroll = areaHook(({ scroll }) => scroll)
export const onPageResize = areaHook(({ resize }) => resize)
export const onReachBottom = areaHook(({ reachBottom }) => reachBottom)

/** With the button's index on the native bar. */
export const onBarButtonTap = hook(({ barButtonTap }) => barButtonTap)
