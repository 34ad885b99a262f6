import { type Component, getCurrentScope, onScopeDispose, reactive } from 'vue'
import { createListeners } from '@/base/listeners'
import { type PageRoute, type PageRow, pageRows } from './pageTable'
import { type ScrollArea, scrollElement } from './scrollArea'
import type { NavigationOptions, NavigationResult, OpenPage, Query } from './types'

const appName = '栗舟'

export type PageAnimation = NonNullable<NavigationOptions['animation']>

/** An open page. The same route can be open several times, each time with its own state. */
export class Page implements OpenPage, ScrollArea {
  readonly row: PageRow
  title: string
  component: Component | undefined = undefined
  failed = false
  /** The page's component has been mounted, so its hooks are registered. */
  mounted = false
  shown = false
  /** The animation with which the page opens and, by default, closes. */
  animation: PageAnimation = 'slide'
  /** The page is opening, or the user is swiping it aside. Until it rests, it doesn't cover the pages beneath it. */
  isMoving = true
  scrollTop = 0
  /** An additional button on the native bar, before those from the page table. */
  barAction: { text: string; run: () => void } | undefined = undefined
  /** The element that scrolls the page. It exists before the page's own component is mounted. */
  scroller!: HTMLElement
  readonly covered = reactive({ top: 0, bottom: 0, stuck: 0 })
  /** Called before the user or the app goes back from the page. If one returns false, the page stays open. */
  readonly leaveChecks = new Set<() => boolean | Promise<boolean>>()
  readonly events = {
    show: createListeners(),
    ready: createListeners(),
    hide: createListeners(),
    unload: createListeners(),
    /** The scroll position in px. */
    scroll: createListeners<number>(),
    resize: createListeners(),
    reachBottom: createListeners(),
    /** The index of the tapped button on the native bar. */
    barButtonTap: createListeners<number>(),
  }

  constructor(
    readonly key: string,
    readonly route: PageRoute,
    readonly query: Query,
    /** Closes this page, even if others cover it. The leave checks aren't called. */
    readonly close: () => Promise<NavigationResult>,
  ) {
    this.row = pageRows[route]!
    this.title = this.row.title ?? appName
  }

  get isTab(): boolean {
    return this.row.tab !== undefined
  }

  setTitle(title: string): void {
    this.title = title
  }

  /** `duration` is in ms. */
  scrollTo(top: number, duration?: number): void {
    scrollElement(this.scroller, top, duration)
  }

  /**
   * Calls `mayLeave` before the user or the app goes back from the page, and keeps it open if the result is
   * false. Returns a function that removes this check. If it's added in a component's setup, it's also removed
   * when the component is unmounted.
   */
  confirmLeave(mayLeave: () => boolean | Promise<boolean>): () => void {
    this.leaveChecks.add(mayLeave)
    const removeCheck = (): void => {
      this.leaveChecks.delete(mayLeave)
    }
    if (getCurrentScope()) onScopeDispose(removeCheck)
    return removeCheck
  }
}
