import type { ApiResponse } from './client'

/**
 * 1 for the first page, and for any other the value from the previous response. There, -1 means that no page follows.
 */
export type RequestId = number | string

/** Requests a page of a list by its number or by request id. Filters go into `queryParams`. */
export interface ListRequest {
  currentPage?: number
  requestId?: RequestId
  pageSize: number
  queryParams?: object
}

export interface ListReply<Item> {
  resultList?: Item[]
  requestId?: RequestId
  totalCount?: number
}

/** Returns the response with `change` applied to each row. */
export const withRows = <Item>(
  reply: ApiResponse<ListReply<Item> | null>,
  change: (row: Item) => Item,
): ApiResponse<ListReply<Item> | null> => ({
  ...reply,
  data: reply.data && { ...reply.data, resultList: reply.data.resultList?.map(change) },
})
