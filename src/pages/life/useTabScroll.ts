import { nextTick, type Ref } from 'vue'
import { useOffsetInScroller } from '@/components/list/offsetInScroller'
import { useScrollArea } from '@/router'

/**
 * Keeps the scroll positions of tabs that share one scroller with the content above them. While that content is
 * visible, changing the tab doesn't scroll. Otherwise each tab returns to where it was left. `overTabs` is an element
 * directly above the tabs.
 */
export function useTabScroll(overTabs: Readonly<Ref<HTMLElement | null>>) {
  const { scroller, covered } = useScrollArea()
  const tabsTop = useOffsetInScroller(overTabs)
  const places = new Map<string, number>()

  /** Call this right after the tab has changed, before the new one is drawn. */
  return async function keepPlace(from: string, to: string): Promise<void> {
    const stuckFrom = tabsTop.value - covered.top + 1
    places.set(from, scroller.scrollTop)
    if (scroller.scrollTop < stuckFrom) return
    await nextTick()
    scroller.scrollTop = Math.max(places.get(to) ?? 0, stuckFrom)
  }
}
