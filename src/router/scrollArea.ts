import type { Listeners } from '@/base/listeners'

/** Something that scrolls its content: a page, or a part of a page with its own scroller. */
export interface ScrollArea {
  /** The element that scrolls. It exists before the content is mounted. */
  readonly scroller: HTMLElement
  /**
   * How much of the content is covered by bars at the edges, in px. Sticky elements have to stay next to these bars.
   */
  readonly covered: {
    top: number
    bottom: number
    /**
     * The number of elements that stick directly below the top bar. If there are any, the bar must not be transparent.
     */
    stuck: number
  }
  readonly events: {
    /** The page has become visible, or the tab whose content this is. */
    readonly show: Listeners<void>
    /** The scroll position in px. */
    readonly scroll: Listeners<number>
    readonly resize: Listeners<void>
    readonly reachBottom: Listeners<void>
  }
  /** `duration` is in ms. */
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
