import type { RequestId } from '../service/lists'

/** Empty: more may come. */
export type ListStatus = '' | 'loading' | 'nodata' | 'nomore'

export type LoadDirection = 'replace' | 'next' | 'prev'

export interface PaginationState<Item> {
  data: Item[]
  hasMore: boolean
  hasMorePrev: boolean
  currentPage: number
  startPage: number
  endPage: number
  /** How the last load changed the data. After 'prev' its rows stand in front of those that were there. */
  loadDirection: LoadDirection
  total: number
  /** What went wrong in the last load. */
  error: string | null
  /** Which load that was; empty once another begins. After a failed 'replace' the list shows the rows that it had, if any. */
  failedLoad: LoadDirection | ''
  status: ListStatus
  /** Another number whenever other rows begin: the page then goes back to where the list starts. Adding and removing rows keeps it. */
  edition: number
  /** Until shortly after a first page has come or failed. */
  refreshing: boolean
  /** The last page that came. */
  currentList: Item[]
  nextRequestId: RequestId | null
  nextCursor: string
  /** The first load has ended, in whatever way. */
  initialized: boolean
  /** What else the last answer held. */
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
