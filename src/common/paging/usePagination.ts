import { isReactive, reactive, toRaw } from 'vue'
import { usePage } from '@/router'
import type { ApiResponse } from '../service/client'
import type { ListReply, ListRequest, RequestId } from '../service/lists'
import { type EndOptions, endOfList, fieldNames, kindOfList, otherFields, type PageFields } from './listKinds'
import { emptyPaginationState, type LoadDirection, type PaginationState } from './listState'
import { createPageLoader } from './pageLoader'

/** A page as `fetchPage` returns it. Any other fields become the state's `extra`. */
export interface PageReply<Item> {
  list?: Item[] | null
  total?: number
  /** Only for pages that are loaded in front of the list: the page's actual number, if it isn't the requested one. */
  currentPage?: number
  /** The id of the next page. -1 ends the list. */
  requestId?: RequestId
  /**
   * For lists whose rows move to later pages while the user reads: no page up to this one holds the next rows. The list
   * immediately loads the page after it.
   */
  passedUpTo?: number
}

/** If the first page has failed, `items` is empty, `reply` is null and `failure` is the request's error. */
export type PageCallback<Item, Reply = PageReply<Item>> = (
  items: Item[],
  reply: Reply | null,
  failure?: unknown,
) => void

export interface PaginationOptions<Body> extends EndOptions {
  /** Loads the first page immediately. */
  autoLoad?: boolean
  /** Sent with every request. A reactive object is read again each time. */
  params?: Partial<Body>
  pageField?: PageFields
  /**
   * The field that identifies a row, by default `id`. Set it for lists that grow while the user reads: rows that are
   * already in the list are then left out of later pages.
   */
  rowKey?: string
  /** Scrolls to the top of the page at each refresh. Outside of a page's setup, pass a function that scrolls there. */
  scrollToTop?: boolean | (() => void)
  /**
   * Removes the old rows at each refresh. By default they stay until new ones have loaded, unless the
   * parameters have changed.
   */
  clearData?: boolean
  // No page uses the last two yet. Other code may rely on their names, so they stay.
  showLoading?: boolean
  /** Waits for 300 ms after each response before the list changes. */
  showDelay?: boolean
}

/** Turns the gateway's response into a page: `usePagination((body) => searchResultList(body).then(pageOf))`. */
export function pageOf<Item>({ data }: ApiResponse<ListReply<Item> | null>): PageReply<Item> {
  const { resultList, totalCount, ...others } = data ?? {}
  return { total: totalCount, ...others, list: resultList }
}

/** Returns a function that scrolls the page to the top. */
export function useScrollToTop(): () => void {
  const page = usePage()
  return () => page.scrollTo(0, 0)
}

type Fields = Record<string, unknown>

/** Counts how often any list has started over. So two lists that show in the same place never have the same edition. */
let editions = 0

/**
 * Loads a list page by page. `fetchPage` sends the body that it gets and resolves with the page. When it fails, the
 * functions returned here don't reject: the error is in `state.error`.
 */
export function usePagination<Item, Body extends object = ListRequest>(
  fetchPage: (body: Body) => Promise<PageReply<Item>>,
  options: PaginationOptions<NoInfer<Body>> = {},
) {
  type Reply = PageReply<Item> & Fields
  const { pageSize = 20, pageField = {}, rowKey = 'id' } = options
  const hasMovingRows = options.rowKey !== undefined
  const names = fieldNames(pageField)
  const kind = kindOfList(pageField)
  const end = endOfList(kind, options)
  const scrollToTop = options.scrollToTop === true ? useScrollToTop() : options.scrollToTop

  const params = (isReactive(options.params) ? options.params : reactive({ ...options.params })) as Fields
  const state = reactive(emptyPaginationState<Item>()) as PaginationState<Item>
  const loader = createPageLoader(state, options)
  /** The response with the page that was loaded last. It may say where the next one starts. */
  let lastReply: Reply | undefined
  /** The parameters with which the current rows were loaded. Undefined until the first page has loaded. */
  let paramsOfRows: string | undefined
  /**
   * The number of rows that were removed since the last page has loaded. The rows behind them have
   * moved up into earlier pages.
   */
  let removedRows = 0

  /** The parameters as text, without the page number. */
  const currentParams = (): string => JSON.stringify({ ...params, [names.currentPage]: undefined })

  function requestPage(page: number, previous?: Reply): Promise<Reply> {
    // This is a copy because the page may change its filters before the request is sent.
    const body = { ...JSON.parse(JSON.stringify(params)), ...kind.placeOf(page, previous), [names.pageSize]: pageSize }
    return fetchPage(body) as Promise<Reply>
  }

  // What happens to a page that has loaded.

  const rowsOf = (reply: Reply): Item[] => {
    const rows = reply[names.list]
    return Array.isArray(rows) ? rows : []
  }

  /** Adds a page's rows to the list, or replaces the list by them. */
  function storePage(direction: LoadDirection, reply: Reply, items: Item[]): void {
    lastReply = reply
    const rows = direction === 'replace' ? [] : toRaw(state.data)
    state.data = direction === 'prev' ? [...items, ...rows] : [...rows, ...items]
    state.currentList = items
    state.loadDirection = direction
    state.currentPage = state.endPage
    state.hasMorePrev = state.startPage > 1
    state.total = Number(reply[names.total]) || 0
    state.nextRequestId = (reply[names.requestId] as RequestId | undefined) ?? null
    state.nextCursor = (reply[names.cursor] as string | undefined) ?? ''
    state.extra = otherFields(reply, names)
  }

  /**
   * Finds out whether more pages follow. If this one had no new rows, the next one loads immediately,
   * except in lists by request id.
   */
  async function finishPage(
    reply: Reply,
    rowCount: number,
    newItems: Item[],
    callback?: PageCallback<Item>,
  ): Promise<void> {
    state.hasMore = end.hasMore(state, reply, rowCount)
    state.status = end.status(state)
    callback?.(newItems, reply)
    if (!newItems.length && state.hasMore && !kind.hasNext) await loadNextPage(callback)
  }

  // The first page.

  /**
   * The callbacks for the first page. If a newer request replaces an older one, the callbacks of
   * both get the newer page.
   */
  const waiting: PageCallback<Item>[] = []

  /** Resets the state for new rows that start at this page. */
  function startOver(page: number): void {
    removedRows = 0
    paramsOfRows = undefined
    state.startPage = page
    state.endPage = page
    state.currentPage = page
    state.hasMore = true
    state.hasMorePrev = page > 1
    state.edition = ++editions
  }

  /**
   * Loads the list from this page on. If the parameters haven't changed, the old rows stay until the page has loaded.
   * If it fails, the user can continue reading them.
   */
  async function loadStart(page: number, callback?: PageCallback<Item>): Promise<void> {
    if (scrollToTop) scrollToTop()
    loader.cancel()
    const signal = loader.signal()
    const requestedParams = currentParams()
    if (options.clearData || requestedParams !== paramsOfRows) state.data = []
    const rowsStay = state.data.length > 0
    if (!rowsStay) startOver(page)
    state.refreshing = true
    if (callback) waiting.push(callback)

    const { reply, failure } = await loader.load('replace', page > 1 ? '分页跳页失败:' : '分页刷新失败:', () =>
      requestPage(page),
    )
    if (signal.aborted) return
    const callbacks = waiting.splice(0)
    const notify: PageCallback<Item> = (...args) => callbacks.forEach((call) => call(...args))
    if (reply) {
      if (rowsStay) startOver(page)
      paramsOfRows = requestedParams
      const items = rowsOf(reply)
      storePage('replace', reply, items)
      await finishPage(reply, items.length, items, notify)
    } else {
      if (rowsStay) state.status = end.status(state)
      notify([], null, failure)
    }
    if (signal.aborted) return
    state.initialized = true
    setTimeout(() => {
      if (!signal.aborted) state.refreshing = false
    }, 50)
  }

  /** Merges the patch into the parameters and loads the first page. */
  async function refresh(patch: Partial<Body> = {}, callback?: PageCallback<Item>): Promise<void> {
    Object.assign(params, patch)
    await loadStart(1, callback)
  }

  /** Replaces the rows with those of a single page. */
  async function loadPage(page: number | string = 1, callback?: PageCallback<Item>): Promise<void> {
    if (!kind.countsRows) console.warn('loadPage 仅支持传统页码分页')
    await loadStart(kind.countsRows ? Math.max(1, Number(page) || 1) : 1, callback)
  }

  // Further pages.

  /** Whether the list doesn't contain the row yet. */
  function isNew(item: Item): boolean {
    const key = (item as Fields)[rowKey]
    return key === undefined || !toRaw(state.data).some((known) => (known as Fields)[rowKey] === key)
  }

  /** Some gateways send their last page again for every page after it. */
  const isLastPageAgain = (rows: Item[]): boolean =>
    lastReply !== undefined && JSON.stringify(rows) === JSON.stringify(rowsOf(lastReply))

  /**
   * Does nothing while the list is loading or after its end. The callback isn't called if a page
   * after the first one fails.
   */
  async function loadNextPage(callback?: PageCallback<Item>): Promise<void> {
    if (loader.isLoading() || !state.hasMore) return
    if (paramsOfRows === undefined) {
      // A failed first page is requested again. One that was never requested isn't: the page may not
      // know its parameters yet.
      if (state.edition) await loadStart(state.startPage, callback)
      return
    }
    const removedBefore = removedRows
    // The rows behind removed ones may now be on a page that was already loaded.
    const page = Math.max(state.startPage, state.endPage + 1 - Math.ceil(removedRows / pageSize))
    const { reply } = await loader.load('next', '分页加载失败:', () => requestPage(page, lastReply))
    if (!reply) return
    // Rows have moved up while this page was loading, so it may lack some of them.
    if (removedRows !== removedBefore) return loadNextPage(callback)

    const mayHaveKnownRows = removedRows > 0 || hasMovingRows
    let items = rowsOf(reply)
    if (!mayHaveKnownRows && isLastPageAgain(items)) items = []
    const newItems = mayHaveKnownRows ? items.filter(isNew) : items
    removedRows = 0
    state.endPage = reply.passedUpTo ?? page
    if (reply.passedUpTo) return loadNextPage(callback)
    storePage('next', reply, newItems)
    await finishPage(reply, items.length, newItems, callback)
  }

  /** Loads the page before the first loaded one, and inserts its rows at the front. */
  async function loadPrevPage(callback?: PageCallback<Item>): Promise<void> {
    if (!kind.countsRows) return console.warn('loadPrevPage 仅支持传统页码分页')
    if (loader.isLoading() || !state.hasMorePrev) return
    const page = state.startPage - 1
    const { reply } = await loader.load('prev', '分页向前加载失败:', () => requestPage(page))
    if (!reply) return
    const items = hasMovingRows ? rowsOf(reply).filter(isNew) : rowsOf(reply)
    state.startPage = Number(reply[names.currentPage]) || page
    // If the rows have moved to later pages, the end of the list has moved as well.
    state.endPage = Math.max(state.startPage, state.endPage)
    storePage('prev', reply, items)
    state.status = ''
    callback?.(items, reply)
  }

  // Changes of the rows that are already there.

  /**
   * Loads the current pages again and updates their rows in place. No row is added, removed or moved. Rows are matched
   * by `rowKey`. Resolves with true if all pages have loaded.
   */
  async function updateRowsInPlace(): Promise<boolean> {
    const signal = loader.signal()
    const rowCount = state.data.length
    let reply: Reply | undefined
    let loadedRows = 0
    for (let page = state.startPage; ; page++) {
      reply = await requestPage(page, reply).catch(() => undefined)
      if (!reply || signal.aborted) return false
      const rows = rowsOf(reply) as Fields[]
      const known = new Map((state.data as Fields[]).map((row) => [row[rowKey], row]))
      for (const row of rows) Object.assign(known.get(row[rowKey]) ?? {}, row)
      loadedRows += rows.length
      if (!rows.length || loadedRows >= rowCount) return true
    }
  }

  /** Replaces the rows. The new ones stay until a refresh has loaded others. */
  function setData(items: Item[]): void {
    paramsOfRows = currentParams()
    state.data = [...items]
    state.status = items.length ? '' : 'nodata'
  }

  /**
   * Removes a row that the gateway has deleted. If the list is empty after that, it immediately loads the next page.
   */
  function removeData(value: unknown, key = rowKey): void {
    const index = toRaw(state.data).findIndex((item) => (item as Fields)[key] === value)
    if (index < 0) return
    state.data = toRaw(state.data).filter((_, at) => at !== index)
    state.total--
    if (kind.countsRows) removedRows++
    if (loader.isLoading()) return
    state.status = state.data.length ? '' : 'nodata'
    if (!state.data.length) void loadNextPage()
  }

  // No page uses the rest yet. Other code may rely on these names, so they stay.

  function addRows(data: Item[], count: number): void {
    state.data = data
    state.total += count
    state.status = ''
  }
  const unshiftData = (item: Item): void => addRows([item, ...toRaw(state.data)], 1)
  const pushData = (item: Item): void => addRows([...toRaw(state.data), item], 1)
  function concatData(items: Item[]): void {
    paramsOfRows = currentParams()
    addRows([...toRaw(state.data), ...items], items.length)
    state.currentList = [...items]
  }

  /**
   * Changes the parameters without sending a request. If they contain a page number, the next load
   * requests the page after it.
   */
  function updateQueryParams(patch: Partial<Body>): void {
    Object.assign(params, patch)
    if (!(names.currentPage in patch)) return
    state.currentPage = Number((patch as Fields)[names.currentPage])
    state.endPage = state.currentPage
    paramsOfRows ??= currentParams()
  }

  function resetState(): void {
    loader.cancel()
    paramsOfRows = undefined
    Object.assign(state, emptyPaginationState<Item>())
    if (!isReactive(options.params)) Object.assign(params, options.params)
  }

  if (options.autoLoad) void refresh()

  return {
    state,
    refresh,
    refreshCallback: (callback?: PageCallback<Item>) => refresh({}, callback),
    loadPage,
    loadNextPage,
    loadPrevPage,
    updateRowsInPlace,
    setData,
    removeData,
    unshiftData,
    pushData,
    concatData,
    updateQueryParams,
    resetState,
  }
}

export type Pagination<Item, Body extends object = ListRequest> = ReturnType<typeof usePagination<Item, Body>>
