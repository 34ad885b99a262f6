import { useResizeObserver } from '@vueuse/core'
import { computed, nextTick, type Ref, ref, watch } from 'vue'
import type { TabKey } from '@/common/paging'
import { onPageResize, onPageScroll, useScrollArea } from '@/router'
import { isDisplayed, offsetIn, useOffsetInScroller } from './offsetInScroller'

interface Shown {
  tab: TabKey
  /** Changes when the rows of the same tab are replaced by others. */
  edition: number
}

/** Tracks where a list's rows begin in the page, and scrolls the page when the list shows other rows. */
export function useListScroll(
  rows: Readonly<Ref<HTMLElement | null>>,
  shown: () => Shown,
  { keepPlaces }: { keepPlaces: () => boolean },
) {
  const { scroller, covered } = useScrollArea()
  const rowsTop = useOffsetInScroller(rows)

  /** The height in px of the sticky header above the rows. */
  const stickyHeight = ref(0)
  const screenHeight = ref(scroller.clientHeight)
  function measure() {
    screenHeight.value = scroller.clientHeight
    if (!isDisplayed(rows.value)) return
    const headersAbove = [...scroller.querySelectorAll<HTMLElement>('.sticky-header')].filter(
      (bar) => isDisplayed(bar) && bar.compareDocumentPosition(rows.value!) & Node.DOCUMENT_POSITION_FOLLOWING,
    )
    stickyHeight.value = headersAbove[headersAbove.length - 1]?.offsetHeight ?? 0
  }
  onPageResize(measure)

  /**
   * The scroll offset at which the first row is right below the sticky header. One pixel is added because positions are
   * rounded: this way the header is certainly stuck.
   */
  const startFor = (place: number) => {
    const top = place - covered.top - stickyHeight.value
    return top > 0 ? top + 1 : 0
  }
  const start = () => startFor(rowsTop.value)
  const isAmongRows = (from = start()) => scroller.scrollTop > 0 && scroller.scrollTop >= from
  /** Scrolls back to the first row, unless the part above the list is still in sight. */
  const goToStart = () => {
    measure()
    if (isAmongRows()) scroller.scrollTop = start()
  }

  let isShown = false
  // The browser engine of iOS doesn't adjust the scroll position when something above the visible rows
  // grows, so this is done below.
  const hasScrollAnchoring = globalThis.CSS?.supports?.('overflow-anchor', 'none')
  watch(rowsTop, (now, before) => {
    const wasAmongRows = isAmongRows(startFor(before))
    measure()
    if (!hasScrollAnchoring && isShown && wasAmongRows) scroller.scrollTop += now - before
  })
  let lastScrollTop = scroller.scrollTop
  onPageScroll((top) => {
    lastScrollTop = top
  })
  // A list that becomes visible shows from its start, however far the list before it was scrolled. This compares
  // `lastScrollTop`, not the current scroll offset, because hiding the other list may have made the page shorter
  // and so changed the offset.
  useResizeObserver(rows, async () => {
    const appears = !isShown && isDisplayed(rows.value)
    if (appears) rowsTop.value = offsetIn(scroller, rows.value!)
    else isShown = isDisplayed(rows.value)
    measure()
    if (!appears) return
    await nextTick()
    isShown = true
    if (!keepPlaces() && lastScrollTop > 0 && lastScrollTop >= start()) scroller.scrollTop = start()
  })

  const savedPositions = new Map<TabKey, { edition: number; top: number }>()
  watch(shown, async (now, before) => {
    if (!isDisplayed(rows.value)) return
    const isOtherTab = now.tab !== before.tab
    if (isOtherTab) savedPositions.set(before.tab, { edition: before.edition, top: scroller.scrollTop })
    // The page doesn't scroll while the part above the list is in sight.
    if (!isAmongRows() || !(isOtherTab || now.edition !== before.edition)) return
    goToStart()
    const place = savedPositions.get(now.tab)
    if (!keepPlaces() || !isOtherTab || place?.edition !== now.edition) return
    await nextTick()
    scroller.scrollTop = Math.max(place.top, start())
  })

  /** The rows' minimum height in px. It keeps the header above stuck when the new rows are few. */
  const minHeight = computed(() => {
    if (!stickyHeight.value) return 0
    const belowSticky = screenHeight.value - covered.top - stickyHeight.value - covered.bottom
    return start() ? belowSticky + 1 : belowSticky
  })
  return { screenHeight, minHeight, goToStart }
}
