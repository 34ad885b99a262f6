import type { ApiResponse } from './client'

/** 1 for the first page, then the value of the last answer; -1 there means that no page follows. */
export type RequestId = number | string

/** A page of a list is asked for by number or by request id; the filters stand in queryParams. */
export interface ListRequest {
  currentPage?: number
  requestId?: RequestId
  pageSize: number
  queryParams?: object
}

export interface ListAnswer<Item> {
  resultList?: Item[]
  requestId?: RequestId
  totalCount?: number
}

/** The answer with its rows as `change` gives them. */
export const withRows = <Item>(
  reply: ApiResponse<ListAnswer<Item> | null>,
  change: (row: Item) => Item,
): ApiResponse<ListAnswer<Item> | null> => ({
  ...reply,
  data: reply.data && { ...reply.data, resultList: reply.data.resultList?.map(change) },
})
