import { useResizeObserver } from '@vueuse/core'
import { computed, nextTick, type Ref, ref, watch } from 'vue'
import type { TabKey } from '@/common/paging'
import { onPageResize, onPageScroll, useScrollArea } from '@/router'
import { isDisplayed, offsetIn, useOffsetInScroller } from './offsetInScroller'

interface Shown {
  tab: TabKey
  /** Another number for other rows in the same tab. */
  edition: number
}

/** Where the rows of a list are, and where the reader is among them. */
export function useListPlace(rows: Readonly<Ref<HTMLElement | null>>, shown: () => Shown, { keepPlaces }: { keepPlaces: () => boolean }) {
  const { scroller, covered } = useScrollArea()
  const begin = useOffsetInScroller(rows)

  /** The height of what sticks over the rows. */
  const sticky = ref(0)
  const screen = ref(scroller.clientHeight)
  function measure() {
    screen.value = scroller.clientHeight
    if (!isDisplayed(rows.value)) return
    const over = [...scroller.querySelectorAll<HTMLElement>('.sticky-header')].filter(
      (bar) => isDisplayed(bar) && bar.compareDocumentPosition(rows.value!) & Node.DOCUMENT_POSITION_FOLLOWING,
    )
    sticky.value = over[over.length - 1]?.offsetHeight ?? 0
  }
  onPageResize(measure)

  /** Scrolled this far, the first row stands right under what sticks. A pixel more, as places are rounded: it surely sticks then. */
  const startFor = (place: number) => {
    const top = place - covered.top - sticky.value
    return top > 0 ? top + 1 : 0
  }
  const start = () => startFor(begin.value)
  const isAmongRows = (from = start()) => scroller.scrollTop > 0 && scroller.scrollTop >= from
  /** For who reads among the rows. */
  const goToStart = () => {
    measure()
    if (isAmongRows()) scroller.scrollTop = start()
  }

  let isShown = false
  // The engine of iPhones doesn't keep the reader's place by itself when something above it grows.
  const keepsPlace = globalThis.CSS?.supports?.('overflow-anchor', 'none')
  watch(begin, (now, before) => {
    const wasAmongRows = isAmongRows(startFor(before))
    measure()
    if (!keepsPlace && isShown && wasAmongRows) scroller.scrollTop += now - before
  })
  let wasAt = scroller.scrollTop
  onPageScroll((top) => {
    wasAt = top
  })
  // A list that comes into sight begins at its start, however far another one in its place was scrolled. As that one went, the
  // page may have become too short to stay there.
  useResizeObserver(rows, async () => {
    const comes = !isShown && isDisplayed(rows.value)
    if (comes) begin.value = offsetIn(scroller, rows.value!)
    else isShown = isDisplayed(rows.value)
    measure()
    if (!comes) return
    await nextTick()
    isShown = true
    if (!keepPlaces() && wasAt > 0 && wasAt >= start()) scroller.scrollTop = start()
  })

  const places = new Map<TabKey, { edition: number; top: number }>()
  watch(shown, async (now, before) => {
    if (!isDisplayed(rows.value)) return
    const isOtherTab = now.tab !== before.tab
    if (isOtherTab) places.set(before.tab, { edition: before.edition, top: scroller.scrollTop })
    // While what stands above the list is in sight, the page stays where it is.
    if (!isAmongRows() || !(isOtherTab || now.edition !== before.edition)) return
    goToStart()
    const place = places.get(now.tab)
    if (!keepPlaces() || !isOtherTab || place?.edition !== now.edition) return
    await nextTick()
    scroller.scrollTop = Math.max(place.top, start())
  })

  /** In px. A short list leaves what sticks over it where it is. */
  const leastHeight = computed(() => {
    if (!sticky.value) return 0
    const belowSticky = screen.value - covered.top - sticky.value - covered.bottom
    return start() ? belowSticky + 1 : belowSticky
  })
  return { screen, leastHeight, goToStart }
}
