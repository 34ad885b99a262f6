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
