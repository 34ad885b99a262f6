import type { ListStatus, PaginationState } from './listState'

type Fields = Record<string, unknown>

/** The names of fields in requests and responses, where they differ from the usual ones. */
export interface PageFields {
  currentPage?: string
  pageSize?: string
  list?: string
  total?: string
  /** Set this if the list pages by request id. */
  requestId?: string
  /**
   * Set this if the list pages by cursor. In this field, each response says where the next page starts,
   * for example with a date.
   */
  cursor?: string
}

export const fieldNames = (names: PageFields): Required<PageFields> => ({
  currentPage: 'currentPage',
  pageSize: 'pageSize',
  list: 'list',
  total: 'total',
  requestId: '',
  cursor: '',
  ...names,
})

/** Returns the fields of a response that the paging itself doesn't need, such as a header for the page. */
export function otherFields(reply: Fields, names: Required<PageFields>): Fields {
  const others = { ...reply }
  for (const name of Object.values(names)) delete others[name]
  return others
}

/** How a list requests a certain page, and how it finds out whether another one follows. */
export interface ListKind {
  /**
   * Returns the request fields that select this page. `previous` is the response with the page
   * before it, if there is one.
   */
  placeOf(page: number, previous?: Fields): Fields
  /** Only for lists whose responses say whether another page follows. Other lists load pages until one is empty. */
  hasNext?(reply: Fields): boolean
  /**
   * The gateway finds a page by counting rows. So a list can start at any page, and removing a row
   * moves all rows after it.
   */
  countsRows?: boolean
}

export function kindOfList({ requestId, cursor, currentPage = 'currentPage' }: PageFields): ListKind {
  // Each response contains the id of the next page. The last one contains -1 or no id.
  if (requestId)
    return {
      placeOf: (_, previous) => ({ [requestId]: previous ? previous[requestId] : 1 }),
      hasNext: (reply) => !['-1', 'null', 'undefined'].includes(String(reply[requestId])),
    }
  // Each response says where the next page starts.
  if (cursor) return { placeOf: (_, previous) => ({ [cursor]: previous ? previous[cursor] : '' }) }
  // Pages are numbered 1, 2, 3 …
  return { placeOf: (page) => ({ [currentPage]: page }), countsRows: true }
}

export interface EndOptions {
  pageSize?: number
  /** The list ends after this number of empty pages in a row. */
  consecutiveEmptyToEnd?: number
  /**
   * Ends the list without waiting for an empty page. 'shortPage': after a page that isn't full, unless the response's
   * total says that more rows follow. 'total': also after a full page, once the total has been requested.
   */
  endsOn?: 'shortPage' | 'total'
  /**
   * A list with at most this many rows shows no end message. For lists that page by request id the default is 5, and
   * the message is only left out if there is a single page.
   */
  quietUpTo?: number
}

/** Decides whether a list has more pages, and which status it shows below its rows. */
export function endOfList(
  { hasNext }: ListKind,
  { pageSize = 20, consecutiveEmptyToEnd = 1, endsOn, quietUpTo = hasNext ? 5 : 0 }: EndOptions,
) {
  let emptyPages = 0
  /**
   * Counts the rows of successive pages that had no new rows. Each known row can come once more because it has moved to
   * a later page. If there are more than that, the gateway is repeating its pages.
   */
  let knownRows = 0

  return {
    /**
     * Must be called after each page. `rowCount` counts all rows of the page, `currentList` holds only the new ones.
     */
    hasMore(
      { loadDirection, currentList, data, total, endPage }: PaginationState<unknown>,
      reply: Fields,
      rowCount: number,
    ): boolean {
      if (loadDirection === 'replace') {
        emptyPages = 0
        knownRows = 0
      }
      emptyPages = rowCount ? 0 : emptyPages + 1
      knownRows = currentList.length ? 0 : knownRows + rowCount
      // Compares the number of requested rows, not of received ones, because the gateway may have lost some.
      const isTotalRequested = endPage * pageSize >= total
      if (endsOn && isTotalRequested && (rowCount < pageSize || (endsOn === 'total' && total))) return false
      return hasNext?.(reply) ?? (emptyPages < consecutiveEmptyToEnd && knownRows <= data.length)
    },
    status({ loadDirection, currentList, data, hasMore }: PaginationState<unknown>): ListStatus {
      // An empty page shows the end status even if its response names a next page. The user can still load that page.
      if (hasMore && (currentList.length || !hasNext)) return ''
      if (!data.length) return 'nodata'
      const isQuiet = data.length <= quietUpTo && !(hasNext && loadDirection === 'next')
      return isQuiet ? '' : 'nomore'
    },
  }
}
