import type { ListStatus, PaginationState } from './listState'

type Fields = Record<string, unknown>

/** What the fields of requests and answers are called, where not as in `usePagination`. */
export interface PageFields {
  currentPage?: string
  pageSize?: string
  list?: string
  total?: string
  /** Named: the list pages by request id. */
  requestId?: string
  /** Named: the list pages by cursor. Each answer brings under this name whatever tells where the next page begins, such as a date. */
  cursor?: string
}

/** How a list tells the gateway which page it wants, and learns whether another one follows. */
export interface ListKind {
  /** What the request for this page says of its place. `before` is the answer with the page before it, once there is one. */
  placeOf(page: number, before?: Fields): Fields
  /** Where answers say whether another page follows. Other lists go on until a page is empty. */
  hasNext?(answer: Fields): boolean
  /** The gateway finds a page by counting rows: a list can begin at any, and removed rows move all that follow. */
  countsRows?: boolean
}

export function kindOfList({ requestId, cursor, currentPage = 'currentPage' }: PageFields): ListKind {
  // Each answer brings the id of the next page, the last one -1 or none.
  if (requestId)
    return {
      placeOf: (_, before) => ({ [requestId]: before ? before[requestId] : 1 }),
      hasNext: (answer) => !['-1', 'null', 'undefined'].includes(String(answer[requestId])),
    }
  // Each answer tells where the next page begins.
  if (cursor) return { placeOf: (_, before) => ({ [cursor]: before ? before[cursor] : '' }) }
  // Page 1, 2, 3 …
  return { placeOf: (page) => ({ [currentPage]: page }), countsRows: true }
}

export interface EndOptions {
  pageSize?: number
  /** So many empty pages in a row end the list. */
  consecutiveEmptyToEnd?: number
  /**
   * What else ends a list: a page that isn't full, unless the answer's total says that more follow, or having asked for that total.
   * Without a total it is the former.
   */
  endsOn?: 'shortPage' | 'total'
  /** A list with no more rows than these says nothing of its end. By request id they are 5 by default, and only a single page is quiet. */
  quietUpTo?: number
}

/** Tells whether a list goes on, and what stands under its rows. */
export function endOfList(
  { hasNext }: ListKind,
  { pageSize = 20, consecutiveEmptyToEnd = 1, endsOn, quietUpTo = hasNext ? 5 : 0 }: EndOptions,
) {
  let emptyPages = 0
  /** How many rows in a row were there already. Each comes once more at most: after that the gateway repeats itself. */
  let knownRows = 0

  return {
    /** After a page of so many rows; those that weren't there yet are `currentList`. */
    hasMore({ loadDirection, currentList, data, total, endPage }: PaginationState<unknown>, answer: Fields, rowCount: number): boolean {
      if (loadDirection === 'replace') emptyPages = knownRows = 0
      emptyPages = rowCount ? 0 : emptyPages + 1
      knownRows = currentList.length ? 0 : knownRows + rowCount
      // A page can also lack rows that the gateway has lost.
      const isAllAsked = endPage * pageSize >= total
      if (endsOn && isAllAsked && (rowCount < pageSize || (endsOn === 'total' && total))) return false
      return hasNext?.(answer) ?? (emptyPages < consecutiveEmptyToEnd && knownRows <= data.length)
    },
    status({ loadDirection, currentList, data, hasMore }: PaginationState<unknown>): ListStatus {
      // An empty page that names the next one looks like the end; the user can still ask on.
      if (hasMore && (currentList.length || !hasNext)) return ''
      if (!data.length) return 'nodata'
      const isQuiet = data.length <= quietUpTo && !(hasNext && loadDirection === 'next')
      return isQuiet ? '' : 'nomore'
    },
  }
}
