/** A list that scrolls with its page; `scroll-list.vue` is one. */
export interface ScrollList {
  onPageScroll(scrollTop: number): void
  onReachBottom(): void
  onPullDown(): void
  /** Loads from the first page and ends the pull-down by itself. Absent: the list loads nothing. */
  resetUpScroll?(): void
  endSuccess(): void
  endErr(): void
}

/** One of the page's events: `onPageScroll`, `onReachBottom` … */
type Registrar<News> = (listener: (news: News) => void) => void

const pause = 500

/** Ties a scrolling list to the events of its page. A list with a scroller of its own gives none. */
export function useListPageScroll(onPageScroll?: Registrar<number>, onReachBottom?: Registrar<void>, onPullDown?: Registrar<void>) {
  let list: ScrollList | undefined

  onPageScroll?.((scrollTop) => list?.onPageScroll(scrollTop))
  onReachBottom?.(() => list?.onReachBottom())
  onPullDown?.(() => list?.onPullDown())

  return {
    getScrollList: () => list,
    initScrollList(created: ScrollList): void {
      list = created
    },
    downCallback(): void {
      if (list?.resetUpScroll) list.resetUpScroll()
      else setTimeout(() => list?.endSuccess(), pause)
    },
    upCallback(): void {
      setTimeout(() => list?.endErr(), pause)
    },
  }
}
