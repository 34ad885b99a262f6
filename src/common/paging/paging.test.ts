import { describe, expect, it, vi } from 'vitest'
import { type PageAnswer, type PageFields, tabPagination, usePagination } from '.'

type Row = { id: number }
type Sent = { currentPage?: number; requestId?: number | string; pageId?: string; queryParams?: object; pageSize?: number }
const rows = (...ids: number[]): Row[] => ids.map((id) => ({ id }))
const many = (count: number) => rows(...Array(count).keys())

/** Answers the requests in turn: "5" is five rows, "5:7" five rows and the next id, "fails" a failure. */
function scripted(answers: string) {
  const sent: Sent[] = []
  const left = answers.split(' ')
  const fetchPage = async (body: Sent): Promise<PageAnswer<Row>> => {
    sent.push(body)
    const answer = left.shift()
    if (!answer) throw new Error('asked for more than there is')
    if (answer === 'fails') throw { code: 500, msg: 'no' }
    const [count, next] = answer.split(':')
    return { list: many(Number(count)), ...(next && { requestId: Number(next), pageId: next }) }
  }
  return { sent, left, fetchPage }
}

interface Case {
  name: string
  pageField?: PageFields
  emptyPages?: number
  answers: string
  /** The page number, request id or cursor of each request. */
  asks: (number | string)[]
  count: number
  status: string
}
const byId = { requestId: 'requestId' }
const byCursor = { cursor: 'pageId' }
const cases: Case[] = [
  { name: 'pages until an empty one', answers: '20 20 0', asks: [1, 2, 3], count: 40, status: 'nomore' },
  { name: 'an empty list', answers: '0', asks: [1], count: 0, status: 'nodata' },
  { name: 'so many empty pages end it', emptyPages: 3, answers: '2 0 0 0', asks: [1, 2, 3, 4], count: 2, status: 'nomore' },
  { name: 'by cursor', pageField: byCursor, answers: '2:a 2:b 0:c', asks: ['', 'a', 'b'], count: 4, status: 'nomore' },
  { name: 'by request id', pageField: byId, answers: '6:7 6:8 1:-1', asks: [1, 7, 8], count: 13, status: 'nomore' },
  { name: 'a short first page that ends says nothing', pageField: byId, answers: '5:-1', asks: [1], count: 5, status: '' },
  { name: 'a longer one does', pageField: byId, answers: '6:-1', asks: [1], count: 6, status: 'nomore' },
  { name: 'a later empty page may go on', pageField: byId, answers: '6:7 0:8 2:9', asks: [1, 7, 8], count: 8, status: '' },
  { name: 'a failed page is asked for again', answers: '2 fails fails 2 2', asks: [1, 2, 2, 2, 3], count: 6, status: '' },
  { name: 'a failed first page too', answers: 'fails fails 2 2', asks: [1, 1, 1, 2], count: 4, status: '' },
  { name: 'the same by request id', pageField: byId, answers: 'fails 6:7 fails 1:8', asks: [1, 1, 7, 7], count: 7, status: '' },
  { name: 'the same by cursor', pageField: byCursor, answers: 'fails 1:a 1:b', asks: ['', '', 'a'], count: 2, status: '' },
]

describe('one list', () => {
  it.each(cases)('$name', async ({ pageField, emptyPages, answers, asks, count, status }) => {
    const { sent, left, fetchPage } = scripted(answers)
    const list = usePagination(fetchPage, { pageField, consecutiveEmptyToEnd: emptyPages, params: { queryParams: { goodsType: 3 } } })
    await list.loadNextPage()
    await list.refresh()
    while (left.length) await list.loadNextPage()
    if (!list.state.hasMore) await list.loadNextPage()

    expect(sent.map((body) => body.pageId ?? body.requestId ?? body.currentPage)).toEqual(asks)
    expect(sent.at(-1)).toMatchObject({ queryParams: { goodsType: 3 }, pageSize: 20 })
    expect(list.state).toMatchObject({ status, initialized: true, error: null })
    expect(list.state.data).toHaveLength(count)
  })

  it('passes over empty pages at once', async () => {
    const { left, fetchPage } = scripted('0 0 3')
    const list = usePagination(fetchPage, { autoLoad: true, consecutiveEmptyToEnd: 5 })
    await vi.waitFor(() => expect(list.state.data).toHaveLength(3))
    expect(left).toEqual([])
  })

  it('opens at any page and grows both ways; a failed start is asked for again', async () => {
    let fails = true
    const list = usePagination(async ({ currentPage }) => {
      if (fails) throw new Error('offline')
      return { list: rows(currentPage!) }
    })
    await list.loadPage(3)
    expect(list.state).toMatchObject({ error: 'offline', data: [] })
    fails = false
    await list.loadNextPage()
    await list.loadNextPage()
    await list.loadPrevPage()
    expect(list.state).toMatchObject({ data: rows(2, 3, 4), startPage: 2, endPage: 4, loadDirection: 'prev', hasMorePrev: true })
  })

  it('drops what a newer refresh has replaced, and tells its caller of the newer list', async () => {
    const open: { resolve: (page: PageAnswer<Row>) => void; reject: (reason: unknown) => void }[] = []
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

describe('one list per tab', () => {
  it('loads a tab once, again when forced, and again where its first page never came', async () => {
    const { sent, fetchPage } = scripted('1 fails 2 3')
    const { initTabs, switchTab, getCurrentData, getCurrentState, clearAllCache, currentTab } = tabPagination(fetchPage)
    initTabs([
      { key: 0, name: '全部' },
      { key: 7, name: '医药' },
    ])
    await switchTab(0, false, { queryParams: { goodsType: 0 } })
    await switchTab(7, false, { queryParams: { goodsType: 7 } })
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
})
