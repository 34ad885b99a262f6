import { nextTick, type Ref } from 'vue'
import { useOffsetInScroller } from '@/components/list/offsetInScroller'
import { useScrollArea } from '@/router'

/**
 * Tabs that share one scroller with what stands over them. While that is in sight, another tab leaves the page where it is; else each
 * comes back where it was left. `overTabs` is an element right over the tabs.
 */
export function useTabPlaces(overTabs: Readonly<Ref<HTMLElement | null>>) {
  const { scroller, covered } = useScrollArea()
  const begin = useOffsetInScroller(overTabs)
  const places = new Map<string, number>()

  /** Right after the change, before it is drawn. */
  return async function keepPlace(from: string, to: string): Promise<void> {
    const stuckFrom = begin.value - covered.top + 1
    places.set(from, scroller.scrollTop)
    if (scroller.scrollTop < stuckFrom) return
    await nextTick()
    scroller.scrollTop = Math.max(places.get(to) ?? 0, stuckFrom)
  }
}
