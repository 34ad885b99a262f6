import { promiseTimeout } from '@vueuse/core'
import { isReactive, reactive, toRaw } from 'vue'
import { type Loading, showLoading, usePage } from '@/router'
import type { ApiResponse } from '../service/client'
import type { ListAnswer, ListRequest, RequestId } from '../service/lists'
import { type EndOptions, endOfList, kindOfList, type PageFields } from './listKinds'
import { emptyPaginationState, type LoadDirection, type PaginationState } from './listState'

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

export interface PaginationOptions<Body> extends EndOptions {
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
  /** The field that tells rows apart, for lists that grow while they are read: rows that are there already don't come again with a later page. */
  rowKey?: string
}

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
let editions = 0

/** Pages through one list. `fetchPage` sends the body that it gets and answers the page; failures don't reach the caller. */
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

  // One request at a time: a first page replaces whatever is on its way, and no other page is asked for meanwhile.

  /** Counts the first pages asked for. */
  let round = 0
  /** What is on its way, with its overlay if there is one. */
  let loading: Partial<Loading> | undefined
  let lastAnswer: Answer | undefined

  function stopLoading() {
    loading?.hide?.()
    loading = undefined
  }

  function ask(page: number, answerBefore?: Answer) {
    // A copy: the page may change its filters before this is sent.
    const body = { ...JSON.parse(JSON.stringify(params)), ...kind.placeOf(page, answerBefore), [names.pageSize]: pageSize }
    return fetchPage(body) as Promise<Answer>
  }

  /** Answers the page or the failure; neither once a newer first page is asked for. */
  async function load(direction: LoadDirection, page: number, log: string): Promise<{ answer?: Answer; failure?: unknown }> {
    const mine = round
    stopLoading()
    loading = options.showLoading ? showLoading('加载中...') : {}
    Object.assign(state, { status: 'loading', error: null, failedLoad: '' })
    try {
      const asked = ask(page, direction === 'next' ? lastAnswer : undefined)
      const answer = await (loading.until?.(asked) ?? asked)
      if (options.showDelay) await promiseTimeout(300)
      return mine === round ? { answer } : {}
    } catch (failure) {
      if (mine !== round) return {}
      const error = (failure as Partial<Error> | undefined)?.message || (direction === 'replace' ? '请求失败' : '加载失败')
      Object.assign(state, { status: '', error, failedLoad: direction })
      console.debug(log, error)
      return { failure }
    } finally {
      if (mine === round) stopLoading()
    }
  }

  // The rows.

  /** Rows removed since the last page came, and the field that tells rows apart. */
  let removed = 0
  let rowKey = options.rowKey ?? 'id'

  const rowsOf = ({ [names.list]: rows }: Answer) => (Array.isArray(rows) ? rows : []) as Item[]

  function isNew(item: Item) {
    const key = (item as Fields)[rowKey]
    return key === undefined || !toRaw(state.data).some((known) => (known as Fields)[rowKey] === key)
  }

  /** Some gateways answer their last page again for each one after it. Where rows move on, `isNew` finds that out. */
  const isBeyondEnd = (items: Item[]) =>
    !removed && !options.rowKey && JSON.stringify(items) === JSON.stringify(lastAnswer && rowsOf(lastAnswer))

  function keep(answer: Answer, items: Item[], direction: LoadDirection) {
    const { [names.list]: _list, [names.total]: total, [names.currentPage]: _page, [names.pageSize]: _size, ...others } = answer
    const { [names.requestId]: nextRequestId = null, [names.cursor]: nextCursor = '', ...extra } = others
    const held = direction === 'replace' ? [] : toRaw(state.data)
    lastAnswer = answer
    Object.assign(state, {
      data: direction === 'prev' ? [...items, ...held] : [...held, ...items],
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

  /** The parameters that the rows came with; none while the first page is missing. */
  let paramsOfRows: string | undefined
  /** Who waits for a first page: whoever a newer one has replaced hears of that one. */
  const waiting: PageCallback<Item>[] = []

  /** The parameters as text, without the place in the list. */
  const paramsNow = () => JSON.stringify({ ...params, [names.currentPage]: undefined })

  /** Other rows begin at this page. */
  function begin(page: number) {
    removed = 0
    paramsOfRows = undefined
    Object.assign(state, { startPage: page, endPage: page, currentPage: page, hasMore: true, hasMorePrev: page > 1, edition: ++editions })
  }

  /** Rows with the same parameters stay until the page has come. If it fails, the user reads on in them. */
  async function loadStart(page: number, callback?: PageCallback<Item>): Promise<void> {
    if (toTop) toTop()
    const mine = ++round
    const askedWith = paramsNow()
    if (options.clearData || askedWith !== paramsOfRows) state.data = []
    const rowsStay = state.data.length > 0
    if (!rowsStay) begin(page)
    state.refreshing = true
    if (callback) waiting.push(callback)

    const { answer, failure } = await load('replace', page, page > 1 ? '分页跳页失败:' : '分页刷新失败:')
    if (mine !== round) return
    const listeners = waiting.splice(0)
    const tell: PageCallback<Item> = (...news) => listeners.forEach((listener) => listener(...news))
    if (answer) {
      if (rowsStay) begin(page)
      paramsOfRows = askedWith
      const items = rowsOf(answer)
      keep(answer, items, 'replace')
      await goOn(answer, items.length, items, tell)
    } else {
      if (rowsStay) state.status = end.status(state)
      tell([], null, failure)
    }
    if (mine !== round) return
    state.initialized = true
    setTimeout(() => {
      if (mine === round) state.refreshing = false
    }, 50)
  }

  /** After a page of so many rows. One that brought nothing new is passed over at once. */
  async function goOn(answer: Answer, rowCount: number, newItems: Item[], callback?: PageCallback<Item>) {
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

  /** Puts one page in place of the list. */
  async function loadPage(page: number | string = 1, callback?: PageCallback<Item>): Promise<void> {
    if (!kind.countsRows) console.warn('loadPage 仅支持传统页码分页')
    await loadStart(kind.countsRows ? Math.max(1, Number(page) || 1) : 1, callback)
  }

  // Further pages.

  /** Does nothing during a load and after the end. The callback isn't called for a failure. */
  async function loadNextPage(callback?: PageCallback<Item>): Promise<void> {
    if (loading || !state.hasMore) return
    // Before the first page was asked for there is no next one either: the page may still lack what it must ask with.
    if (paramsOfRows === undefined) return state.edition ? loadStart(state.startPage, callback) : undefined
    const removedBefore = removed
    // Where rows were removed, those that follow have moved up into pages that came before.
    const page = Math.max(state.startPage, state.endPage + 1 - Math.ceil(removed / pageSize))
    const { answer } = await load('next', page, '分页加载失败:')
    if (!answer) return
    // They moved while this page was on its way: it may lack some.
    if (removed !== removedBefore) return loadNextPage(callback)
    const rows = rowsOf(answer)
    const items = isBeyondEnd(rows) ? [] : rows
    const newItems = removed || options.rowKey ? items.filter(isNew) : items
    removed = 0
    state.endPage = answer.passedUpTo ?? page
    if (answer.passedUpTo) return loadNextPage(callback)
    keep(answer, newItems, 'next')
    await goOn(answer, items.length, newItems, callback)
  }

  /** Puts the page before the first one held in front. */
  async function loadPrevPage(callback?: PageCallback<Item>): Promise<void> {
    if (!kind.countsRows) return console.warn('loadPrevPage 仅支持传统页码分页')
    if (loading || !state.hasMorePrev) return
    const page = state.startPage - 1
    const { answer } = await load('prev', page, '分页向前加载失败:')
    if (!answer) return
    const items = options.rowKey ? rowsOf(answer).filter(isNew) : rowsOf(answer)
    state.startPage = Number(answer[names.currentPage]) || page
    // If its rows have moved on, so has its end.
    state.endPage = Math.max(state.startPage, state.endPage)
    keep(answer, items, 'prev')
    state.status = ''
    callback?.(items, answer)
  }

  /**
   * Asks once more for the pages that are there, and notes in their rows what has changed: none comes, goes or moves. `rowKey` tells which
   * row is which. Answers whether all pages have come.
   */
  async function renewRows(): Promise<boolean> {
    const mine = round
    let answer: Answer | undefined
    let page = state.startPage
    let left = state.data.length
    do {
      answer = await ask(page++, answer).catch(() => undefined)
      if (!answer || mine !== round) return false
      const rows = rowsOf(answer) as Fields[]
      const known = new Map((state.data as Fields[]).map((row) => [row[rowKey], row]))
      for (const row of rows) Object.assign(known.get(row[rowKey]) ?? {}, row)
      left = rows.length && left - rows.length
    } while (left > 0)
    return true
  }

  // What the page itself changes.

  /** Rows that the page has put there stay until a refresh has brought others. */
  function setData(items: Item[]) {
    paramsOfRows = paramsNow()
    Object.assign(state, { data: [...items], status: items.length ? '' : 'nodata' })
  }

  const add = (data: Item[], count: number) => Object.assign(state, { data, total: state.total + count, status: '' })
  const unshiftData = (item: Item) => add([item, ...toRaw(state.data)], 1)
  const pushData = (item: Item) => add([...toRaw(state.data), item], 1)
  function concatData(items: Item[]) {
    paramsOfRows = paramsNow()
    add([...toRaw(state.data), ...items], items.length)
    state.currentList = [...items]
  }

  /** For a row that the gateway no longer has. An emptied list goes on at once. */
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

  /** Without a request. A page number makes the next load ask for the page after it. */
  function updateQueryParams(patch: Partial<Body>) {
    Object.assign(params, patch)
    if (!(names.currentPage in patch)) return
    state.currentPage = state.endPage = Number((patch as Fields)[names.currentPage])
    paramsOfRows ??= paramsNow()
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
