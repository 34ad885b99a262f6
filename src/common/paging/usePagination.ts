import { promiseTimeout } from '@vueuse/core'
import { isReactive, reactive, toRaw } from 'vue'
import { HandledError } from '@/base/handledError'
import { type Loading, showLoading, usePage } from '@/router'
import type { ApiResponse } from '../service/client'
import type { ListAnswer, ListRequest, RequestId } from '../service/lists'
import { type EndOptions, endOfList, kindOfList, type PageFields } from './listKinds'
import { emptyPaginationState, type LoadDirection, type PaginationState } from './listState'

/** A page as `fetchPage` returns it. Any other fields become the state's `extra`. */
export interface PageAnswer<Item> {
  list?: Item[] | null
  total?: number
  /** Only for pages that are loaded in front of the list: the page's actual number, if it isn't the requested one. */
  currentPage?: number
  /** The id of the next page. -1 ends the list. */
  requestId?: RequestId
  /**
   * For lists whose rows move to later pages while the user reads: no page up to this one holds the next rows. The list immediately loads
   * the page after it.
   */
  passedUpTo?: number
}

/** If the first page has failed, `items` is empty, `answer` is null and `failure` is the request's error. */
export type PageCallback<Item, Answer = PageAnswer<Item>> = (items: Item[], answer: Answer | null, failure?: unknown) => void

export interface PaginationOptions<Body> extends EndOptions {
  /** Loads the first page immediately. */
  autoLoad?: boolean
  showLoading?: boolean
  /** Waits for 300 ms after each response before the list changes. */
  showDelay?: boolean
  /** Scrolls to the top of the page at each refresh. Outside of a page's setup, pass a function that scrolls there. */
  scrollToTop?: boolean | (() => void)
  /** Removes the old rows at each refresh. By default they stay until new ones have loaded, unless the parameters have changed. */
  clearData?: boolean
  /** Sent with every request. A reactive object is read again each time. */
  params?: Partial<Body>
  pageField?: PageFields
  /**
   * The field that identifies a row. Set it for lists that grow while the user reads: rows that are already in the list are then left out
   * of later pages.
   */
  rowKey?: string
}

/** Returns a function that scrolls the page to the top. Must be called in the page's setup. */
export function pageScroller(): () => void {
  const page = usePage()
  return () => page.scrollTo(0, 0)
}

/** Turns the gateway's response into a page: `usePagination((body) => searchResultList(body).then(pageOf))`. */
export function pageOf<Item>({ data }: ApiResponse<ListAnswer<Item> | null>): PageAnswer<Item> {
  const { resultList, totalCount, ...others } = data ?? {}
  return { total: totalCount, ...others, list: resultList }
}

type Fields = Record<string, unknown>
let editions = 0

/**
 * Loads a list page by page. `fetchPage` sends the body that it gets and resolves with the page. When it fails, the functions returned here
 * don't reject: the error is in `state.error`.
 */
export function usePagination<Item, Body extends object = ListRequest>(
  fetchPage: (body: Body) => Promise<PageAnswer<Item>>,
  options: PaginationOptions<NoInfer<Body>> = {},
) {
  type Answer = PageAnswer<Item> & Fields
  const { pageSize = 20, pageField = {} } = options
  const names = { currentPage: 'currentPage', pageSize: 'pageSize', list: 'list', total: 'total', requestId: '', cursor: '', ...pageField }
  const kind = kindOfList(pageField)
  const end = endOfList(kind, options)
  const toTop = options.scrollToTop === true ? pageScroller() : options.scrollToTop

  const params = (isReactive(options.params) ? options.params : reactive({ ...options.params })) as Fields
  const initialParams = isReactive(options.params) ? {} : { ...options.params }
  const state = reactive(emptyPaginationState<Item>()) as PaginationState<Item>

  // Only one page loads at a time. Loading the first page cancels a running load; other pages aren't requested until it has ended.

  /** Counts the requests for a first page, so that outdated responses can be recognised. */
  let round = 0
  /** Set while a page loads. Contains the loading overlay if there is one. */
  let loading: Partial<Loading> | undefined
  let lastAnswer: Answer | undefined

  function stopLoading() {
    loading?.hide?.()
    loading = undefined
  }

  function requestPage(page: number, previous?: Answer) {
    // This is a copy because the page may change its filters before the request is sent.
    const body = { ...JSON.parse(JSON.stringify(params)), ...kind.placeOf(page, previous), [names.pageSize]: pageSize }
    return fetchPage(body) as Promise<Answer>
  }

  /** Resolves with the response or the failure, or with neither if a newer first page has been requested meanwhile. */
  async function load(direction: LoadDirection, page: number, log: string): Promise<{ answer?: Answer; failure?: unknown }> {
    const ownRound = round
    stopLoading()
    loading = options.showLoading ? showLoading('加载中...') : {}
    Object.assign(state, { status: 'loading', error: null, failedLoad: '' })
    try {
      const request = requestPage(page, direction === 'next' ? lastAnswer : undefined)
      const answer = await (loading.until?.(request) ?? request)
      if (options.showDelay) await promiseTimeout(300)
      return ownRound === round ? { answer } : {}
    } catch (failure) {
      if (ownRound !== round) return {}
      const fallback = direction === 'replace' ? '请求失败' : '加载失败'
      // Failed requests have a technical message.
      const error = failure instanceof HandledError ? fallback : (failure as Error).message || fallback
      Object.assign(state, { status: '', error, failedLoad: direction })
      console.debug(log, error)
      return { failure }
    } finally {
      if (ownRound === round) stopLoading()
    }
  }

  // The rows.

  /** The number of rows that were removed since the last page has loaded. */
  let removed = 0
  /** The field that identifies a row. */
  let rowKey = options.rowKey ?? 'id'

  const rowsOf = ({ [names.list]: rows }: Answer) => (Array.isArray(rows) ? rows : []) as Item[]

  function isNew(item: Item) {
    const key = (item as Fields)[rowKey]
    return key === undefined || !toRaw(state.data).some((known) => (known as Fields)[rowKey] === key)
  }

  /** Some gateways send their last page again for every page after it. In lists whose rows move between pages, `isNew` detects that. */
  const isBeyondEnd = (items: Item[]) =>
    !removed && !options.rowKey && JSON.stringify(items) === JSON.stringify(lastAnswer && rowsOf(lastAnswer))

  function storePage(answer: Answer, items: Item[], direction: LoadDirection) {
    const { [names.list]: _list, [names.total]: total, [names.currentPage]: _page, [names.pageSize]: _size, ...others } = answer
    const { [names.requestId]: nextRequestId = null, [names.cursor]: nextCursor = '', ...extra } = others
    const currentRows = direction === 'replace' ? [] : toRaw(state.data)
    lastAnswer = answer
    Object.assign(state, {
      data: direction === 'prev' ? [...items, ...currentRows] : [...currentRows, ...items],
      currentList: items,
      total: Number(total) || 0,
      loadDirection: direction,
      currentPage: state.endPage,
      hasMorePrev: state.startPage > 1,
      nextRequestId,
      nextCursor,
      extra,
    })
  }

  // The first page.

  /** The parameters with which the current rows were loaded. Undefined until the first page has loaded. */
  let paramsOfRows: string | undefined
  /** The callbacks for the first page. If a newer request replaces an older one, the callbacks of both get the newer page. */
  const waiting: PageCallback<Item>[] = []

  /** The parameters as text, without the page number. */
  const currentParams = () => JSON.stringify({ ...params, [names.currentPage]: undefined })

  /** Resets the state for new rows that start at this page. */
  function startOver(page: number) {
    removed = 0
    paramsOfRows = undefined
    Object.assign(state, { startPage: page, endPage: page, currentPage: page, hasMore: true, hasMorePrev: page > 1, edition: ++editions })
  }

  /**
   * Loads the list from this page on. If the parameters haven't changed, the old rows stay until the page has loaded. If it fails, the user
   * can continue reading them.
   */
  async function loadStart(page: number, callback?: PageCallback<Item>): Promise<void> {
    if (toTop) toTop()
    const ownRound = ++round
    const requestedParams = currentParams()
    if (options.clearData || requestedParams !== paramsOfRows) state.data = []
    const rowsStay = state.data.length > 0
    if (!rowsStay) startOver(page)
    state.refreshing = true
    if (callback) waiting.push(callback)

    const { answer, failure } = await load('replace', page, page > 1 ? '分页跳页失败:' : '分页刷新失败:')
    if (ownRound !== round) return
    const listeners = waiting.splice(0)
    const notify: PageCallback<Item> = (...args) => listeners.forEach((listener) => listener(...args))
    if (answer) {
      if (rowsStay) startOver(page)
      paramsOfRows = requestedParams
      const items = rowsOf(answer)
      storePage(answer, items, 'replace')
      await finishPage(answer, items.length, items, notify)
    } else {
      if (rowsStay) state.status = end.status(state)
      notify([], null, failure)
    }
    if (ownRound !== round) return
    state.initialized = true
    setTimeout(() => {
      if (ownRound === round) state.refreshing = false
    }, 50)
  }

  /** Updates the state after a page has loaded. If it had no new rows, the next page loads immediately, except in lists by request id. */
  async function finishPage(answer: Answer, rowCount: number, newItems: Item[], callback?: PageCallback<Item>) {
    state.hasMore = end.hasMore(state, answer, rowCount)
    state.status = end.status(state)
    callback?.(newItems, answer)
    if (!newItems.length && state.hasMore && !kind.hasNext) await loadNextPage(callback)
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

  /** Does nothing while the list is loading or after its end. The callback isn't called if a page after the first one fails. */
  async function loadNextPage(callback?: PageCallback<Item>): Promise<void> {
    if (loading || !state.hasMore) return
    // A failed first page is requested again. One that was never requested isn't: the page may not know its parameters yet.
    if (paramsOfRows === undefined) return state.edition ? loadStart(state.startPage, callback) : undefined
    const removedBefore = removed
    // After rows were removed, the rows behind them have moved up into earlier pages.
    const page = Math.max(state.startPage, state.endPage + 1 - Math.ceil(removed / pageSize))
    const { answer } = await load('next', page, '分页加载失败:')
    if (!answer) return
    // Rows have moved up while this page was loading, so it may lack some of them.
    if (removed !== removedBefore) return loadNextPage(callback)
    const rows = rowsOf(answer)
    const items = isBeyondEnd(rows) ? [] : rows
    const newItems = removed || options.rowKey ? items.filter(isNew) : items
    removed = 0
    state.endPage = answer.passedUpTo ?? page
    if (answer.passedUpTo) return loadNextPage(callback)
    storePage(answer, newItems, 'next')
    await finishPage(answer, items.length, newItems, callback)
  }

  /** Loads the page before the first loaded one, and inserts its rows at the front. */
  async function loadPrevPage(callback?: PageCallback<Item>): Promise<void> {
    if (!kind.countsRows) return console.warn('loadPrevPage 仅支持传统页码分页')
    if (loading || !state.hasMorePrev) return
    const page = state.startPage - 1
    const { answer } = await load('prev', page, '分页向前加载失败:')
    if (!answer) return
    const items = options.rowKey ? rowsOf(answer).filter(isNew) : rowsOf(answer)
    state.startPage = Number(answer[names.currentPage]) || page
    // If the rows have moved to later pages, the end of the list has moved as well.
    state.endPage = Math.max(state.startPage, state.endPage)
    storePage(answer, items, 'prev')
    state.status = ''
    callback?.(items, answer)
  }

  /**
   * Loads the current pages again and updates their rows in place. No row is added, removed or moved. Rows are matched by `rowKey`.
   * Resolves with true if all pages have loaded.
   */
  async function updateRowsInPlace(): Promise<boolean> {
    const ownRound = round
    let answer: Answer | undefined
    let page = state.startPage
    let left = state.data.length
    do {
      answer = await requestPage(page++, answer).catch(() => undefined)
      if (!answer || ownRound !== round) return false
      const rows = rowsOf(answer) as Fields[]
      const known = new Map((state.data as Fields[]).map((row) => [row[rowKey], row]))
      for (const row of rows) Object.assign(known.get(row[rowKey]) ?? {}, row)
      left = rows.length && left - rows.length
    } while (left > 0)
    return true
  }

  // Changes that the page makes itself.

  /** Replaces the rows. The new ones stay until a refresh has loaded others. */
  function setData(items: Item[]) {
    paramsOfRows = currentParams()
    Object.assign(state, { data: [...items], status: items.length ? '' : 'nodata' })
  }

  const add = (data: Item[], count: number) => Object.assign(state, { data, total: state.total + count, status: '' })
  const unshiftData = (item: Item) => add([item, ...toRaw(state.data)], 1)
  const pushData = (item: Item) => add([...toRaw(state.data), item], 1)
  function concatData(items: Item[]) {
    paramsOfRows = currentParams()
    add([...toRaw(state.data), ...items], items.length)
    state.currentList = [...items]
  }

  /** Removes a row that the gateway has deleted. If the list is empty after that, it immediately loads the next page. */
  function removeData(value: unknown, key = 'id') {
    const at = toRaw(state.data).findIndex((item) => (item as Fields)[key] === value)
    if (at < 0) return
    state.data = toRaw(state.data).filter((_, index) => index !== at)
    state.total--
    rowKey = key
    if (kind.countsRows) removed++
    if (loading) return
    state.status = state.data.length ? '' : 'nodata'
    if (!state.data.length) void loadNextPage()
  }

  /** Changes the parameters without sending a request. If they contain a page number, the next load requests the page after it. */
  function updateQueryParams(patch: Partial<Body>) {
    Object.assign(params, patch)
    if (!(names.currentPage in patch)) return
    state.currentPage = state.endPage = Number((patch as Fields)[names.currentPage])
    paramsOfRows ??= currentParams()
  }

  function resetState() {
    round++
    stopLoading()
    paramsOfRows = undefined
    Object.assign(state, emptyPaginationState<Item>())
    Object.assign(params, initialParams)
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
    resetState,
    setData,
    unshiftData,
    pushData,
    removeData,
    updateQueryParams,
    concatData,
  }
}

export type Pagination<Item, Body extends object = ListRequest> = ReturnType<typeof usePagination<Item, Body>>
