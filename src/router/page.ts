import { type Component, getCurrentScope, onScopeDispose, reactive } from 'vue'
import { createListeners } from '@/base/listeners'
import { type PageRoute, type PageRow, pageRows } from './pageTable'
import { type ScrollArea, scrollElement } from './scrollArea'
import type { NavigationOptions, NavigationResult, OpenPage, Query } from './types'

const appName = '栗舟'

export type PageAnimation = NonNullable<NavigationOptions['animation']>

/** One opened page. The same route may be open several times, each with its own state. */
export class Page implements OpenPage, ScrollArea {
  readonly row: PageRow
  title: string
  component: Component | undefined = undefined
  failed = false
  /** Its component stands, so that its hooks are known. */
  mounted = false
  shown = false
  /** How it opens, and how it leaves when nothing else is asked for. */
  animation: PageAnimation = 'slide'
  /** Has come to rest, so that it covers what lies beneath. */
  settled = false
  scrollTop = 0
  /** A button of its own on the native bar, before those of its row. */
  barAction: { text: string; run: () => void } | undefined = undefined
  /** The element that scrolls the page. There before the page's own component is. */
  scroller!: HTMLElement
  readonly covered = reactive({ top: 0, bottom: 0, stuck: 0 })
  /** Asked before the user or the app goes back from the page. */
  readonly leaveChecks = new Set<() => boolean | Promise<boolean>>()
  readonly events = {
    show: createListeners(),
    ready: createListeners(),
    hide: createListeners(),
    unload: createListeners(),
    /** How far the page has scrolled, in px. */
    scroll: createListeners<number>(),
    resize: createListeners(),
    reachBottom: createListeners(),
    /** The index of the button on the native bar. */
    barButtonTap: createListeners<number>(),
  }

  constructor(
    readonly key: string,
    readonly route: PageRoute,
    readonly query: Query,
    /** Closes this very page, also when others cover it. Nobody is asked whether it may be left. */
    readonly close: () => Promise<NavigationResult>,
  ) {
    this.row = pageRows[route]!
    this.title = this.row.title ?? appName
  }

  get isTab(): boolean {
    return this.row.tab !== undefined
  }

  /** A blank hides the title. */
  setTitle(title: string): void {
    this.title = title
  }

  /** The duration is in ms. */
  scrollTo(top: number, duration?: number): void {
    scrollElement(this.scroller, top, duration)
  }

  /**
   * Whoever goes back is asked first whether the page may be left. Returns the function that ends this; called in the set-up
   * of a component, it ends with that at the latest.
   */
  confirmLeave(mayLeave: () => boolean | Promise<boolean>): () => void {
    this.leaveChecks.add(mayLeave)
    const end = () => void this.leaveChecks.delete(mayLeave)
    if (getCurrentScope()) onScopeDispose(end)
    return end
  }
}
