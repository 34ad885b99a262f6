import { promiseTimeout } from '@vueuse/core'
import { isReactive, reactive, toRaw } from 'vue'
import { latest } from '@/common/answers/latest'
import { type Loading, showLoading, usePage } from '@/router'
import type { ApiResponse } from '../service/client'
import type { ListAnswer, ListRequest, RequestId } from '../service/lists'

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

/** One page as the fetch function answers it; its other fields become `extra`. */
export interface PageAnswer<Item> {
  list?: Item[] | null
  total?: number
  /** Of a page for the front of the list: where it stood in the end, if not where it was asked for. */
  currentPage?: number
  /** The next page's; -1 ends the list. */
  requestId?: RequestId
  /** Of a list whose rows have moved on to later pages: nothing of it stands up to this one. It goes on at once with the page after it. */
  passedUpTo?: number
}

/** After a failed first page the items are empty and the failure stands in place of the answer. */
export type PageCallback<Item, Answer = PageAnswer<Item>> = (items: Item[], answer: Answer | null, failure?: unknown) => void

export interface PageFields {
  currentPage?: string
  pageSize?: string
  list?: string
  total?: string
  /** Named: the list pages by request id. */
  requestId?: string
  /** Named: the list pages by cursor. */
  cursor?: string
}

export interface PaginationOptions<Body> {
  pageSize?: number
  /** Asks for the first page at once. */
  autoLoad?: boolean
  showLoading?: boolean
  /** Lets 300 ms pass before an answer counts. */
  showDelay?: boolean
  /** A refresh begins at the top of the page. Outside a page's setup, a function that scrolls there. */
  scrollToTop?: boolean | (() => void)
  /** The old items go at each refresh. Otherwise they do so only when the parameters have changed, and else stay until new ones are there. */
  clearData?: boolean
  /** Part of every request. A reactive object is read anew each time. */
  params?: Partial<Body>
  pageField?: PageFields
  /** So many empty pages in a row end the list. */
  consecutiveEmptyToEnd?: number
  /**
   * What else ends a list: a page that isn't full, or, by page number, having asked for as many items as the answer's total (where there
   * is none, a page that isn't full).
   */
  endsOn?: 'shortPage' | 'total'
  /** A list with no more rows than these says nothing of its end. By request id it is 5 where nothing is said, and counts for a list that ends at once. */
  quietUpTo?: number
  /** The field that tells rows apart, for lists that grow while they are read: rows that are there already don't come again with a later page. */
  rowKey?: string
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

/** Scrolls the page in whose setup this is called. */
export function pageScroller(): () => void {
  const page = usePage()
  return () => page.scrollTo(0, 0)
}

/** A gateway's list answer as a page: `usePagination((body) => searchResultList(body).then(pageOf))`. */
export function pageOf<Item>({ data }: ApiResponse<ListAnswer<Item> | null>): PageAnswer<Item> {
  const { resultList, totalCount, ...others } = data ?? {}
  return { total: totalCount, ...others, list: resultList }
}

type Fields = Record<string, unknown>
/** Without an id there is nothing to ask for. */
const hasNext = (requestId: RequestId | null | undefined) => !['-1', 'null', 'undefined'].includes(String(requestId))
type Mode = 'page' | 'requestId' | 'cursor'
let editions = 0

/** Pages through one list. `fetchPage` sends the body that it gets and answers the page; failures don't reach the caller. */
export function usePagination<Item, Body extends object = ListRequest>(
  fetchPage: (body: Body) => Promise<PageAnswer<Item>>,
  options: PaginationOptions<NoInfer<Body>> = {},
) {
  const { pageSize = 20, consecutiveEmptyToEnd = 1, endsOn, pageField = {}, quietUpTo = pageField.requestId ? 5 : 0 } = options
  const toTop = options.scrollToTop === true ? pageScroller() : options.scrollToTop
  const names = { currentPage: 'currentPage', pageSize: 'pageSize', list: 'list', total: 'total', requestId: '', cursor: '', ...pageField }
  const listMode: Mode = pageField.requestId ? 'requestId' : pageField.cursor ? 'cursor' : 'page'

  const params = (isReactive(options.params) ? options.params : reactive({ ...options.params })) as Fields
  const initialParams = isReactive(options.params) ? {} : { ...options.params }
  const state = reactive(emptyPaginationState<Item>()) as PaginationState<Item>

  const askAnew = latest()
  /** Tells whether the first page asked for last is still the one that counts. */
  let isCurrent = askAnew()
  let loading = false
  let overlay: Loading | undefined
  let statusBeforeLoad: ListStatus = ''
  let emptyPages = 0
  /** How many rows in a row were there already. Each comes once more at most: after that the gateway repeats itself. */
  let knownRows = 0
  /** The parameters that the rows came with. */
  let paramsOfRows = ''
  /** Rows removed since the last page came, and the field that tells rows apart. */
  let removed = 0
  let rowKey = options.rowKey ?? 'id'
  let endOfRefreshing: ReturnType<typeof setTimeout> | undefined
  /** Who waits for a first page: whoever a newer one has replaced hears of that one. */
  let waiting: PageCallback<Item>[] = []
  /** Before the first load a list has no next page: the page may still lack what it must ask with. */
  const notBegun = async () => {}
  /** Asks for the first page again, as long as the list lacks it. */
  let loadMissingStart: ((callback?: PageCallback<Item>) => Promise<void>) | null = notBegun

  /** The parameters as text, without the place in the list. */
  const paramsNow = () => JSON.stringify({ ...params, [names.currentPage]: undefined })

  /** A copy: the page may change its filters before this is sent. */
  const bodyWith = (fields: Fields) => ({ ...JSON.parse(JSON.stringify(params)), ...fields, [names.pageSize]: pageSize }) as Body

  /** Answers the page or the failure; nothing when a newer load has replaced this one. */
  async function request(direction: LoadDirection, fields: Fields, log: string) {
    const isLatest = isCurrent
    if (state.status !== 'loading') statusBeforeLoad = state.status
    stopLoading()
    loading = true
    if (options.showLoading) overlay = showLoading('加载中...')
    Object.assign(state, { status: 'loading', error: null, failedLoad: '' })
    let answer: PageAnswer<Item> | null = null
    let failure: unknown
    try {
      const asked = fetchPage(bodyWith(fields))
      answer = await (overlay ? overlay.until(asked) : asked)
      if (options.showDelay) await promiseTimeout(300)
    } catch (reason) {
      failure = reason
    }
    if (!isLatest()) return null
    stopLoading()
    if (answer) {
      const list = (answer as Fields)[names.list]
      return { answer, items: (Array.isArray(list) ? list : []) as Item[] }
    }
    const error = (failure as { message?: string } | undefined)?.message || (direction === 'replace' ? '请求失败' : '加载失败')
    Object.assign(state, { status: '', error, failedLoad: direction })
    console.debug(log, error)
    return { answer, failure }
  }

  function stopLoading() {
    overlay?.hide()
    overlay = undefined
    loading = false
  }

  function keep(answer: PageAnswer<Item>, items: Item[], direction: LoadDirection, mode = listMode) {
    const { [names.list]: _list, [names.total]: total, [names.currentPage]: _page, [names.pageSize]: _size, ...extra } = answer as Fields
    if (mode === 'requestId') {
      state.nextRequestId = extra[names.requestId] as RequestId
      delete extra[names.requestId]
    } else if (mode === 'cursor') {
      state.nextCursor = extra[names.cursor] as string
      delete extra[names.cursor]
    }
    const held = direction === 'replace' ? [] : toRaw(state.data)
    state.data = direction === 'prev' ? [...items, ...held] : [...held, ...items]
    state.currentList = items
    state.total = Number(total) || 0
    state.loadDirection = direction
    state.currentPage = state.endPage
    state.hasMorePrev = state.startPage > 1
    state.extra = extra
  }

  const goesOnById = ({ length }: Item[]) => hasNext(state.nextRequestId) && !(endsOn && length < pageSize)

  /** Finds out whether the list goes on after a page of so many rows. One that brought nothing new is passed over at once. */
  async function goOn(answer: PageAnswer<Item>, rowCount: number, newItems: Item[], callback?: PageCallback<Item>) {
    emptyPages = rowCount ? 0 : emptyPages + 1
    knownRows = newItems.length ? 0 : knownRows + rowCount
    const isLast = endsOn === 'total' && state.total ? state.endPage * pageSize >= state.total : endsOn && rowCount < pageSize
    state.hasMore = emptyPages < consecutiveEmptyToEnd && !isLast && knownRows <= state.data.length
    state.status = !state.data.length && !state.hasMore ? 'nodata' : state.hasMore || state.data.length <= quietUpTo ? '' : 'nomore'
    callback?.(newItems, answer)
    if (!newItems.length && state.hasMore) await loadNextPage(callback)
  }

  /** Other rows begin at this page. */
  function begin(page: number) {
    emptyPages = knownRows = removed = 0
    const place = { startPage: page, endPage: page, currentPage: page, hasMore: true, hasMorePrev: page > 1 }
    Object.assign(state, place, { nextRequestId: null, nextCursor: '', edition: ++editions })
  }

  async function loadStart(page: number, fields: Fields, mode: Mode, log: string, callback?: PageCallback<Item>) {
    const isLatest = askAnew()
    isCurrent = isLatest
    clearTimeout(endOfRefreshing)
    state.refreshing = true
    const askedWith = paramsNow()
    if (options.clearData || askedWith !== paramsOfRows) state.data = []
    // Rows that stay keep their place in the list, too: if this load fails, the user reads on there.
    const rowsStay = state.data.length > 0
    if (!rowsStay) {
      loadMissingStart = page === 1 ? refreshCallback : (retryCallback) => loadPage(page, retryCallback)
      begin(page)
    }
    if (callback) waiting.push(callback)

    const result = await request('replace', fields, log)
    if (!result) return
    const listeners = waiting
    waiting = []
    const tell: PageCallback<Item> = (...news) => {
      for (const listener of listeners) listener(...news)
    }
    if (!result.answer) {
      if (rowsStay) state.status = statusBeforeLoad
      tell([], null, result.failure)
    } else {
      const { answer, items } = result
      loadMissingStart = null
      paramsOfRows = askedWith
      if (rowsStay) begin(page)
      keep(answer, items, 'replace', mode)
      if (mode === 'requestId') {
        state.hasMore = goesOnById(items)
        state.status = !items.length ? 'nodata' : !state.hasMore && items.length > quietUpTo ? 'nomore' : ''
        tell(items, answer)
      } else await goOn(answer, items.length, items, tell)
    }
    if (!isLatest()) return
    state.initialized = true
    endOfRefreshing = setTimeout(() => {
      state.refreshing = false
    }, 50)
  }

  /** Merges the patch into the parameters and loads the first page. */
  async function refresh(patch: Partial<Body> = {}, callback?: PageCallback<Item>): Promise<void> {
    Object.assign(params, patch)
    if (toTop) toTop()
    const first = { requestId: { [names.requestId]: 1 }, cursor: { [names.cursor]: '' }, page: { [names.currentPage]: 1 } }
    await loadStart(1, first[listMode], listMode, '分页刷新失败:', callback)
  }

  function refreshCallback(callback?: PageCallback<Item>): Promise<void> {
    return refresh({}, callback)
  }

  /** Puts one page in place of the list. */
  async function loadPage(page: number | string = 1, callback?: PageCallback<Item>): Promise<void> {
    if (listMode === 'requestId') {
      console.warn('loadPage 仅支持传统页码分页')
      return refreshCallback(callback)
    }
    const number = Math.max(1, Number(page) || 1)
    await loadStart(number, { [names.currentPage]: number }, 'page', '分页跳页失败:', callback)
  }

  /** Does nothing during a load and after the end. The callback isn't called for a failure. */
  async function loadNextPage(callback?: PageCallback<Item>): Promise<void> {
    if (loading || !state.hasMore) return
    if (loadMissingStart) return loadMissingStart(callback)
    const removedBefore = removed
    // Where rows were removed, those that follow have moved up into pages that came before.
    const page = Math.max(state.startPage, state.endPage + 1 - Math.ceil(removed / pageSize))
    const next = {
      requestId: { [names.requestId]: state.nextRequestId },
      cursor: { [names.cursor]: state.nextCursor },
      page: { [names.currentPage]: page },
    }
    const result = await request('next', next[listMode], '分页加载失败:')
    if (!result?.answer) return
    const { answer } = result
    const items = isBeyondEnd(result.items) ? [] : result.items
    if (listMode === 'page') {
      // They moved while this page was on its way: it may lack some.
      if (removed !== removedBefore) return loadNextPage(callback)
      state.endPage = answer.passedUpTo ?? page
    }
    const newItems = removed || options.rowKey ? items.filter(isUnknown) : items
    removed = 0
    if (answer.passedUpTo) return loadNextPage(callback)
    keep(answer, newItems, 'next')
    if (listMode !== 'requestId') return goOn(answer, items.length, newItems, callback)
    state.hasMore = goesOnById(items)
    state.status = state.hasMore && items.length ? '' : state.data.length ? 'nomore' : 'nodata'
    callback?.(items, answer)
  }

  /** Some gateways answer their last page again for each one after it. */
  function isBeyondEnd(items: Item[]) {
    const isWhole = listMode === 'page' && !removed && state.total > 0 && state.data.length >= state.total
    return isWhole && JSON.stringify(items) === JSON.stringify(state.data.slice(-items.length))
  }

  function isUnknown(item: Item) {
    const key = (item as Fields)[rowKey]
    return key === undefined || !toRaw(state.data).some((known) => (known as Fields)[rowKey] === key)
  }

  /** Puts the page before the first one held in front. */
  async function loadPrevPage(callback?: PageCallback<Item>): Promise<void> {
    if (listMode === 'requestId') return console.warn('loadPrevPage 仅支持传统页码分页')
    if (loading || !state.hasMorePrev || state.startPage <= 1) return
    const page = state.startPage - 1
    const result = await request('prev', { [names.currentPage]: page }, '分页向前加载失败:')
    if (!result?.answer) return
    const newItems = options.rowKey ? result.items.filter(isUnknown) : result.items
    state.startPage = Number((result.answer as Fields)[names.currentPage]) || page
    // If its rows have moved on, so has its end.
    state.endPage = Math.max(state.startPage, state.endPage)
    keep(result.answer, newItems, 'prev', 'page')
    state.status = ''
    callback?.(newItems, result.answer)
  }

  /**
   * Asks once more for the pages that are there, and notes in their rows what has changed: none comes, goes or moves. Not for lists by
   * request id; `rowKey` tells which row is which. Answers whether all pages have come.
   */
  async function renewRows(): Promise<boolean> {
    if (listMode === 'requestId') {
      console.warn('renewRows 不支持 requestId 分页')
      return false
    }
    const isLatest = isCurrent
    let page = state.startPage
    let cursor: unknown = ''
    let left = state.data.length
    do {
      const place = listMode === 'page' ? { [names.currentPage]: page } : { [names.cursor]: cursor }
      const answer = (await fetchPage(bodyWith(place)).catch(() => null)) as Fields | null
      if (!answer || !isLatest()) return false
      const known = new Map((state.data as Fields[]).map((row) => [row[rowKey], row]))
      const rows = (answer[names.list] ?? []) as Fields[]
      for (const item of rows) Object.assign(known.get(item[rowKey]) ?? {}, item)
      page++
      left -= rows.length
      cursor = rows.length > 0 && answer[names.cursor]
      // By cursor the rows are counted: a gateway may name the same place in another way each time.
    } while (listMode === 'page' ? page <= state.endPage : cursor && left > 0)
    return true
  }

  function resetState() {
    isCurrent = askAnew()
    stopLoading()
    clearTimeout(endOfRefreshing)
    emptyPages = 0
    loadMissingStart = notBegun
    Object.assign(state, emptyPaginationState<Item>())
    Object.assign(params, initialParams)
  }

  // What the page itself changes in the list.

  function setData(items: Item[]) {
    loadMissingStart = null
    paramsOfRows = paramsNow()
    state.data = [...items]
    state.status = items.length ? '' : 'nodata'
  }

  function concatData(items: Item[]) {
    loadMissingStart = null
    state.data = [...toRaw(state.data), ...items]
    state.currentList = [...items]
    state.total += items.length
    state.status = ''
  }

  function unshiftData(item: Item) {
    state.data = [item, ...toRaw(state.data)]
    state.total++
    state.status = ''
  }

  function pushData(item: Item) {
    state.data = [...toRaw(state.data), item]
    state.total++
    state.status = ''
  }

  /** For a row that the gateway no longer has. An emptied list goes on at once. */
  function removeData(value: unknown, key = 'id') {
    const held = toRaw(state.data)
    const at = held.findIndex((item) => (item as Fields)[key] === value)
    if (at < 0) return
    state.data = held.filter((_, index) => index !== at)
    state.total--
    rowKey = key
    // Only page numbers count rows; a request id or cursor goes on where it was.
    if (listMode === 'page') removed++
    if (loading) return
    state.status = state.data.length ? '' : 'nodata'
    if (!state.data.length) void loadNextPage()
  }

  /** Without a request. A page number makes the next load ask for the page after it. */
  function updateQueryParams(patch: Partial<Body>) {
    Object.assign(params, patch)
    if (!(names.currentPage in patch)) return
    state.currentPage = state.endPage = Number((patch as Fields)[names.currentPage])
    loadMissingStart = null
  }

  if (options.autoLoad) void refresh()

  return {
    state,
    refresh,
    refreshCallback,
    loadPage,
    loadNextPage,
    loadPrevPage,
    renewRows,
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
