import type { RequestId } from '../service/lists'

/** '' means that the list isn't loading and shows no end message, usually because more pages may follow. */
export type ListStatus = '' | 'loading' | 'nodata' | 'nomore'

export type LoadDirection = 'replace' | 'next' | 'prev'

export interface PaginationState<Item> {
  data: Item[]
  hasMore: boolean
  hasMorePrev: boolean
  currentPage: number
  startPage: number
  endPage: number
  /** How the last loaded page changed `data`. After 'prev' its rows are in front of the others. */
  loadDirection: LoadDirection
  total: number
  /** The error message of the last load, if it failed. */
  error: string | null
  /**
   * Which kind of load has failed, '' once another one starts. After a failed 'replace', `data` still holds
   * the previous rows, if any.
   */
  failedLoad: LoadDirection | ''
  status: ListStatus
  /**
   * Changes when the list starts over, so that the page can scroll back to its start. Adding or
   * removing rows doesn't change it.
   */
  edition: number
  /** True from the start of a refresh until shortly after its first page has loaded or failed. */
  refreshing: boolean
  /** The rows that were added by the last loaded page. */
  currentList: Item[]
  nextRequestId: RequestId | null
  nextCursor: string
  /** True once the first load has succeeded or failed. */
  initialized: boolean
  /** The remaining fields of the last response. */
  extra: Record<string, unknown>
}

export const emptyPaginationState = <Item>(): PaginationState<Item> => ({
  data: [],
  hasMore: true,
  hasMorePrev: false,
  currentPage: 1,
  startPage: 1,
  endPage: 1,
  loadDirection: 'replace',
  total: 0,
  error: null,
  failedLoad: '',
  status: '',
  edition: 0,
  refreshing: false,
  currentList: [],
  nextRequestId: null,
  nextCursor: '',
  initialized: false,
  extra: {},
})
