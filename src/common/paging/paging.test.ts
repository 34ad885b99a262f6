import { describe, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import { HandledError } from '@/base/handledError'
import { type ListTab, type PageFields, type PageReply, type PaginationOptions, tabPagination, usePagination } from '.'

type Row = { id: number }
type Sent = {
  currentPage?: number
  requestId?: number | string
  pageId?: string
  queryParams?: object
  pageSize?: number
}
const rows = (...ids: number[]): Row[] => ids.map((id) => ({ id }))
/** Returns rows with the ids from `first` to `last`. */
const range = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, place): Row => ({ id: first + place }))

type Response = (PageReply<Row> & { pageId?: string }) | 'fails'

/** Returns a `fetchPage` that gives each request the next of these responses. `sent` contains the requests. */
function respondWith(...responses: Response[]) {
  const sent: Sent[] = []
  const left = [...responses]
  const fetchPage = async (body: Sent): Promise<PageReply<Row>> => {
    sent.push(body)
    const response = left.shift()
    if (!response) throw new Error('The test has no response for this request')
    if (response === 'fails') throw new HandledError('The request has failed')
    return structuredClone(response)
  }
  return { sent, left, fetchPage }
}

interface Case {
  name: string
  pageField?: PageFields
  emptyPages?: number
  endsOn?: PaginationOptions<object>['endsOn']
  responses: Response[]
  /** The page number, request id or cursor of each request. */
  requested: (number | string)[]
  count: number
  status: string
}
const byId = { requestId: 'requestId' }
const byCursor = { cursor: 'pageId' }
const cases: Case[] = [
  {
    name: 'loads pages until one is empty',
    responses: [{ list: range(1, 20) }, { list: range(21, 40) }, { list: [] }],
    requested: [1, 2, 3],
    count: 40,
    status: 'nomore',
  },
  {
    name: 'has the status nodata if the list is empty',
    responses: [{ list: [] }],
    requested: [1],
    count: 0,
    status: 'nodata',
  },
  {
    name: 'ends after the given number of empty pages',
    emptyPages: 3,
    responses: [{ list: rows(1, 2) }, { list: [] }, { list: [] }, { list: [] }],
    requested: [1, 2, 3, 4],
    count: 2,
    status: 'nomore',
  },
  {
    name: 'can end after a short page',
    endsOn: 'shortPage',
    responses: [{ list: range(1, 20) }, { list: range(21, 39) }],
    requested: [1, 2],
    count: 39,
    status: 'nomore',
  },
  {
    name: 'does not end after a short page if the total says that more rows follow',
    endsOn: 'shortPage',
    responses: [
      { list: range(1, 19), total: 40 },
      { list: range(20, 39), total: 40 },
      { list: [], total: 40 },
    ],
    requested: [1, 2, 3],
    count: 39,
    status: 'nomore',
  },
  {
    name: 'can end once the total has been requested',
    endsOn: 'total',
    responses: [
      { list: range(1, 19), total: 40 },
      { list: range(20, 39), total: 40 },
    ],
    requested: [1, 2],
    count: 39,
    status: 'nomore',
  },
  {
    name: "ends after a short page if endsOn is 'total' but there is no total",
    endsOn: 'total',
    responses: [{ list: range(1, 20) }, { list: range(21, 39) }],
    requested: [1, 2],
    count: 39,
    status: 'nomore',
  },
  {
    name: 'ends when the last page comes again',
    responses: [{ list: range(1, 20) }, { list: range(21, 23) }, { list: range(21, 23) }],
    requested: [1, 2, 3],
    count: 23,
    status: 'nomore',
  },
  {
    name: 'ends when the last page comes again, even if the total is higher',
    endsOn: 'shortPage',
    responses: [
      { list: range(1, 20), total: 999 },
      { list: range(21, 23), total: 999 },
      { list: range(21, 23), total: 999 },
    ],
    requested: [1, 2, 3],
    count: 23,
    status: 'nomore',
  },
  {
    name: 'pages by cursor',
    pageField: byCursor,
    responses: [
      { list: rows(1, 2), pageId: 'a' },
      { list: rows(3, 4), pageId: 'b' },
      { list: [], pageId: 'c' },
    ],
    requested: ['', 'a', 'b'],
    count: 4,
    status: 'nomore',
  },
  {
    name: 'pages by request id',
    pageField: byId,
    responses: [
      { list: range(1, 6), requestId: 7 },
      { list: range(7, 12), requestId: 8 },
      { list: rows(13), requestId: -1 },
    ],
    requested: [1, 7, 8],
    count: 13,
    status: 'nomore',
  },
  {
    name: 'shows no end for a single page of 5 rows',
    pageField: byId,
    responses: [{ list: range(1, 5), requestId: -1 }],
    requested: [1],
    count: 5,
    status: '',
  },
  {
    name: 'shows the end for a single page of 6 rows',
    pageField: byId,
    responses: [{ list: range(1, 6), requestId: -1 }],
    requested: [1],
    count: 6,
    status: 'nomore',
  },
  {
    name: 'can continue after an empty page',
    pageField: byId,
    responses: [
      { list: range(1, 6), requestId: 7 },
      { list: [], requestId: 8 },
      { list: rows(7, 8), requestId: 9 },
    ],
    requested: [1, 7, 8],
    count: 8,
    status: '',
  },
  {
    name: 'can end after a short page when it pages by request id',
    pageField: byId,
    endsOn: 'shortPage',
    responses: [
      { list: range(1, 20), requestId: 7 },
      { list: range(21, 39), requestId: 8 },
    ],
    requested: [1, 7],
    count: 39,
    status: 'nomore',
  },
  {
    name: 'has the status nodata if all pages are empty',
    pageField: byId,
    responses: [
      { list: [], requestId: 7 },
      { list: [], requestId: -1 },
    ],
    requested: [1, 7],
    count: 0,
    status: 'nodata',
  },
  {
    name: 'requests a failed page again',
    responses: [{ list: rows(1, 2) }, 'fails', 'fails', { list: rows(3, 4) }, { list: rows(5, 6) }],
    requested: [1, 2, 2, 2, 3],
    count: 6,
    status: '',
  },
  {
    name: 'requests a failed first page again',
    responses: ['fails', 'fails', { list: rows(1, 2) }, { list: rows(3, 4) }],
    requested: [1, 1, 1, 2],
    count: 4,
    status: '',
  },
  {
    name: 'pages by request id after failures',
    pageField: byId,
    responses: ['fails', { list: range(1, 6), requestId: 7 }, 'fails', { list: rows(7), requestId: 8 }],
    requested: [1, 1, 7, 7],
    count: 7,
    status: '',
  },
  {
    name: 'pages by cursor after a failure',
    pageField: byCursor,
    responses: ['fails', { list: rows(1), pageId: 'a' }, { list: rows(2), pageId: 'b' }],
    requested: ['', '', 'a'],
    count: 2,
    status: '',
  },
]

describe('usePagination', () => {
  it.each(cases)('$name', async ({ pageField, emptyPages, endsOn, responses, requested, count, status }) => {
    const { sent, left, fetchPage } = respondWith(...responses)
    const params = { queryParams: { goodsType: 3 } }
    const list = usePagination(fetchPage, { pageField, consecutiveEmptyToEnd: emptyPages, endsOn, params })
    await list.loadNextPage()
    await list.refresh()
    while (left.length) await list.loadNextPage()
    if (!list.state.hasMore) await list.loadNextPage()

    expect(sent.map((body) => body.pageId ?? body.requestId ?? body.currentPage)).toEqual(requested)
    expect(sent.at(-1)).toMatchObject({ queryParams: { goodsType: 3 }, pageSize: 20 })
    expect(list.state).toMatchObject({ status, initialized: true, error: null })
    expect(list.state.data).toHaveLength(count)
  })

  it('loads the next page immediately after an empty one', async () => {
    const { left, fetchPage } = respondWith({ list: [] }, { list: [] }, { list: rows(1, 2, 3) })
    const list = usePagination(fetchPage, { autoLoad: true, consecutiveEmptyToEnd: 5 })
    await vi.waitFor(() => expect(list.state.data).toHaveLength(3))
    expect(left).toEqual([])
  })

  it('starts at any page, loads in both directions, and requests a failed first page again', async () => {
    const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
    let fails = true
    const list = usePagination(async ({ currentPage }) => {
      if (fails) throw new Error('offline')
      return { list: rows(currentPage!) }
    })
    await list.loadPage(3)
    expect(list.state).toMatchObject({ error: 'offline', data: [] })
    // It isn't a failed request, so it may be a mistake in the page's code.
    expect(logged).toHaveBeenCalledOnce()
    logged.mockRestore()
    fails = false
    await list.loadNextPage()
    await list.loadNextPage()
    await list.loadPrevPage()
    expect(list.state).toMatchObject({
      data: rows(2, 3, 4),
      startPage: 2,
      endPage: 4,
      loadDirection: 'prev',
      hasMorePrev: true,
    })
  })

  it.each([
    { name: 'page number', requested: [1, 2, 1, 3] },
    { name: 'request id', pageField: byId, requested: [1, 7, 1, 8] },
    { name: 'cursor', pageField: byCursor, requested: ['', 'a', '', 'b'] },
  ])(
    'continues where it was after a failed refresh, and starts over after a successful one, when it pages by $name',
    async ({ pageField, requested }) => {
      const { sent, fetchPage } = respondWith(
        { list: range(1, 20), requestId: 7, pageId: 'a' },
        { list: range(21, 40), requestId: 8, pageId: 'b' },
        'fails',
        { list: range(41, 60), requestId: 9, pageId: 'c' },
        { list: rows(1, 2, 3) },
      )
      const list = usePagination(fetchPage, { pageField, params: { queryParams: { goodsType: 3 } } })
      await list.refresh()
      await list.loadNextPage()
      const { edition } = list.state
      const pullDown = list.refreshCallback()
      expect(list.state.data).toHaveLength(40)
      await pullDown
      expect(list.state).toMatchObject({ failedLoad: 'replace', status: '', edition })
      await list.loadNextPage()
      expect(list.state.data).toHaveLength(60)
      expect(sent.map((body) => body.pageId ?? body.requestId ?? body.currentPage)).toEqual(requested)

      await list.refresh()
      expect(list.state.data).toHaveLength(3)
      expect(list.state.edition).not.toBe(edition)
    },
  )

  it('clears the rows as soon as a filter changes, even if the new ones fail to load', async () => {
    const queryParams = reactive({ state: 1 })
    const { fetchPage } = respondWith({ list: rows(1, 2, 3) }, { list: [] }, 'fails', 'fails', { list: rows(4, 5) })
    const list = usePagination(fetchPage, { params: { queryParams } })
    await list.refresh()
    await list.loadNextPage()
    await list.refresh()
    expect(list.state).toMatchObject({ data: rows(1, 2, 3), status: 'nomore', failedLoad: 'replace' })
    const { edition } = list.state
    queryParams.state = 2
    const other = list.refresh()
    expect(list.state.data).toEqual([])
    expect(list.state.edition).not.toBe(edition)
    await other
    expect(list.state).toMatchObject({ data: [], failedLoad: 'replace' })
    await list.loadNextPage()
    expect(list.state.data).toHaveLength(2)
  })

  it.each([
    { name: 'one row', removed: [3] },
    { name: 'more than a page', removed: [...Array(15).keys()] },
    { name: 'all loaded rows', removed: [...Array(20).keys()] },
    { name: 'one row while the next page is loading', removed: [3], whileLoading: true },
    { name: 'all rows while the next page is loading', removed: [...Array(20).keys()], whileLoading: true },
  ])('loads every other row exactly once after removing $name', async ({ removed, whileLoading }) => {
    let stored = range(0, 34)
    const list = usePagination<Row>(
      async ({ currentPage, pageSize }) => {
        await Promise.resolve()
        return { list: stored.slice((currentPage! - 1) * pageSize, currentPage! * pageSize) }
      },
      { pageSize: 10 },
    )
    await list.refresh()
    await list.loadNextPage()
    if (whileLoading) void list.loadNextPage()
    stored = stored.filter(({ id }) => !removed.includes(id))
    for (const id of removed) list.removeData(id)
    await vi.waitFor(() => expect(list.state.data).not.toEqual([]))
    while (list.state.hasMore) await list.loadNextPage()
    expect(list.state.data).toEqual(stored)
    expect(list.state.status).toBe('nomore')
  })

  it('shows no row twice when rows are added at the front, and continues after a page of known rows', async () => {
    let stored = range(0, 29)
    const list = usePagination<Row>(
      async ({ currentPage, pageSize }) => ({
        list: stored.slice((currentPage! - 1) * pageSize, currentPage! * pageSize),
      }),
      { pageSize: 10, rowKey: 'id' },
    )
    await list.refresh()
    stored = [...range(100, 109), ...stored]
    await list.loadNextPage()
    expect(list.state.data).toEqual(range(0, 19))
    while (list.state.hasMore) await list.loadNextPage()
    expect(list.state.data).toEqual(range(0, 29))
  })

  it('ends when the gateway keeps sending its last page', async () => {
    const list = usePagination<Row>(
      async ({ currentPage }) => {
        if (currentPage! > 30) throw new Error('Keeps requesting pages')
        return { list: currentPage === 1 ? range(0, 9) : rows(10, 11) }
      },
      { pageSize: 10, rowKey: 'id' },
    )
    await list.refresh()
    while (list.state.hasMore && !list.state.error) await list.loadNextPage()
    expect(list.state).toMatchObject({ data: range(0, 11), status: 'nomore' })
  })

  it.each([
    { name: 'page number', pageField: {} },
    { name: 'cursor', pageField: byCursor },
  ])('updates its rows without moving them when it pages by $name', async ({ pageField }) => {
    let signedUp = false
    const list = usePagination<Row & { signedUp?: boolean }, Sent>(
      async ({ currentPage, pageId }) => {
        const place = currentPage ?? (Number(pageId) || 1)
        if (place > 9) throw new Error('Keeps requesting pages')
        const page = rows(place * 2, place * 2 + 1).map((row) => ({ ...row, signedUp }))
        return { list: signedUp ? page.reverse() : page, pageId: `${place + 1}${signedUp ? '.0' : ''}` }
      },
      { pageField },
    )
    await list.refresh()
    await list.loadNextPage()
    const { edition, data } = list.state
    signedUp = true
    expect(await list.updateRowsInPlace()).toBe(true)
    expect(list.state.data).toEqual(rows(2, 3, 4, 5).map((row) => ({ ...row, signedUp })))
    expect([list.state.edition, list.state.data[3]]).toEqual([edition, data[3]])
  })

  it('ignores the response to an outdated refresh, and passes the newer rows to its callback', async () => {
    const open: { resolve: (page: PageReply<Row>) => void; reject: (reason: unknown) => void }[] = []
    const list = usePagination<Row>(() => new Promise((resolve, reject) => open.push({ resolve, reject })))
    const pulledDown = vi.fn()
    const first = list.refreshCallback(pulledDown)
    const second = list.refresh({ queryParams: { sort: 1 } })
    open[1]!.resolve({ list: rows(2) })
    await second
    open[0]!.resolve({ list: rows(1) })
    await first
    expect(list.state.data).toEqual(rows(2))
    expect(pulledDown.mock.calls).toEqual([[rows(2), { list: rows(2) }]])

    const next = list.loadNextPage()
    await list.loadNextPage()
    expect(open).toHaveLength(3)
    const third = list.refresh()
    open[2]!.reject(new Error('late'))
    await next
    expect(list.state).toMatchObject({ status: 'loading', error: null, endPage: 1 })
    open[3]!.resolve({ list: rows(3) })
    await third
    expect(list.state.data).toEqual(rows(3))
  })
})

describe('tabPagination', () => {
  it('loads a tab once, and again when forced or when its first page has failed', async () => {
    const { sent, fetchPage } = respondWith({ list: rows(1) }, 'fails', { list: rows(2, 3) }, { list: rows(4, 5, 6) })
    const queryParams = reactive({ goodsType: 0 })
    const { initTabs, switchTab, getCurrentData, getCurrentState, clearAllCache, currentTab } = tabPagination(
      fetchPage,
      {
        params: { queryParams },
      },
    )
    initTabs([
      { key: 0, name: '全部' },
      { key: 7, name: '医药' },
    ])
    const first = switchTab(0)
    queryParams.goodsType = 7
    await switchTab(7)
    await first
    await switchTab(0)
    expect(getCurrentData()).toHaveLength(1)
    await switchTab(7)
    expect(getCurrentData()).toHaveLength(2)
    expect(sent.map((body) => body.queryParams)).toEqual([0, 7, 7].map((goodsType) => ({ goodsType })))

    clearAllCache()
    await switchTab(7)
    expect(getCurrentState().initialized).toBe(false)
    await switchTab(7, true)
    expect(getCurrentData()).toHaveLength(3)

    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
    await switchTab('gone')
    expect(warn).toHaveBeenCalledWith('Tab配置不存在: gone')
    expect(currentTab.value).toBe(7)
  })
  it('lets a tab have its own request, page size and page fields', async () => {
    const sent: [string, Sent][] = []
    const search = (platform: string) => (body: Sent) => {
      sent.push([platform, body])
      return { list: rows(1), requestId: 8 }
    }
    const list = tabPagination(async (body: Sent, tab: ListTab & { search: ReturnType<typeof search> }) =>
      tab.search(body),
    )
    list.initTabs([
      { key: 'tb', name: '淘宝', search: search('tb') },
      { key: 'dy', name: '抖音', search: search('dy'), pageField: byId, pageSize: 20 },
    ])
    for (const { key } of list.tabs.value) {
      await list.switchTab(key)
      await list.loadNextPage()
    }
    expect(sent).toEqual([
      ['tb', { currentPage: 1, pageSize: 10 }],
      ['tb', { currentPage: 2, pageSize: 10 }],
      ['dy', { requestId: 1, pageSize: 20 }],
      ['dy', { requestId: 8, pageSize: 20 }],
    ])
  })
})
