import type { Listeners } from '@/base/listeners'

/** What scrolls its contents: a page, or a part of one with a scroller of its own. */
export interface ScrollArea {
  /** There before the contents are. */
  readonly scroller: HTMLElement
  /** How much of the contents lies under bars at the edges, in px: what sticks, sticks beside them. */
  readonly covered: {
    top: number
    bottom: number
    /** How many things stick right below the top one, which may not be clear then. */
    stuck: number
  }
  readonly events: {
    /** It has come into sight: the page, or the tab whose page this is. */
    readonly show: Listeners<void>
    /** How far it has scrolled, in px. */
    readonly scroll: Listeners<number>
    readonly resize: Listeners<void>
    readonly reachBottom: Listeners<void>
  }
  /** The duration is in ms. */
  scrollTo(top: number, duration?: number): void
}

export function scrollElement(scroller: HTMLElement, top: number, duration = 0): void {
  const from = scroller.scrollTop
  const begin = performance.now()
  const step = (now: number): void => {
    const part = duration > 0 ? Math.min(Math.max((now - begin) / duration, 0), 1) : 1
    scroller.scrollTop = from + (top - from) * part
    if (part < 1) requestAnimationFrame(step)
  }
  step(begin)
}
