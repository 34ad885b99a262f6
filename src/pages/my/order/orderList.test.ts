import dayjs from 'dayjs'
import { expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import { connectSession } from '@/app/session'
import { sample } from '../../../../gateway/state'
import { signIn } from '../../../../test/openPage'
import { watchRequest } from '../../../../test/watchRequest'
import { type OrderFilters, orderQuery, useOrderList } from './orderList'
import { orderMonthColumns } from './orderMonths'
import * as service from './orderRequests'

const all: OrderFilters = { type: 1, allianceTypeCode: '', state: '', createOrderTime: '', sortField: 1 }

test.each<[string, Partial<OrderFilters>, object]>([
  ['sends the sort field for all states', {}, { state: null, sortField: 1 }],
  ['sends no sort field if none is chosen', { sortField: undefined }, { state: null }],
  ['requests only invalid orders when they are sorted by expiry', { sortField: 4 }, { state: 2, sortField: 4 }],
  [
    'sends a single state with its activity, but unsorted',
    { state: 0, sortField: 4, activityType: 0 },
    { state: 0, activityType: 0 },
  ],
])('%s', (_, changes, sent) => {
  const { type, allianceTypeCode, createOrderTime } = all
  const query = JSON.parse(JSON.stringify(orderQuery({ ...all, ...changes })))
  expect(query).toEqual({ type, allianceTypeCode, createOrderTime, ...sent })
})

test("continues the team's orders after the last loaded one, even if a page for the previous filters arrives late", async () => {
  connectSession()
  signIn()
  const requests = watchRequest<{ currentPage: number; queryParams: { paymentTime?: string } }>('/api/order/getPage')
  const requestedPages = () => requests().map(({ currentPage, queryParams }) => [currentPage, queryParams.paymentTime])
  const filters = reactive<OrderFilters>({ ...all, type: 2 })
  const list = useOrderList(filters, orderQuery)
  const last = () => list.state.data.at(-1)!.paymentTime
  await vi.waitFor(() => expect(list.state.data).toHaveLength(20))
  const first = last()

  sample.set({ delay: 50 })
  const late = list.loadNextPage()
  sample.set({ delay: 0 })
  filters.state = 0
  await list.refresh()
  await late
  expect(list.state.data).toHaveLength(20)
  const second = last()
  await list.loadNextPage()
  expect(requestedPages()).toEqual([
    [1, ''],
    [2, first],
    [1, ''],
    [2, second],
  ])
  expect(new Set(list.state.data.map(({ orderNo }) => orderNo)).size).toBe(list.state.data.length)

  Object.assign(filters, all)
  await list.refresh()
  await list.loadNextPage()
  expect(requestedPages()).toEqual([
    [1, undefined],
    [2, undefined],
  ])
})

test('ends the team’s list instead of starting over when its last page has no payment times', async () => {
  const page = (...times: (string | null)[]) => ({
    data: { resultList: Array.from({ length: 20 }, (_, n) => ({ paymentTime: times[n] ?? null })) },
  })
  const ask = vi
    .spyOn(service, 'getOrderPage')
    .mockResolvedValueOnce(page('09:00', '08:00'))
    .mockResolvedValueOnce(page())
  const list = useOrderList({ ...all, type: 2 }, orderQuery)
  await vi.waitFor(() => expect(list.state.data).toHaveLength(20))
  await list.loadNextPage()
  await list.loadNextPage()
  expect(ask.mock.calls.map(([{ queryParams }]) => queryParams)).toMatchObject([
    { paymentTime: '' },
    { paymentTime: '08:00' },
  ])
  expect(list.state.status).toBe('nomore')
  ask.mockRestore()
})

test("continues the team's list after a short page, although its total only counts the remaining orders", async () => {
  const page = (count: number, totalCount: number) => ({
    data: { totalCount, resultList: Array.from({ length: count }, (_, n) => ({ paymentTime: `${totalCount - n}` })) },
  })
  const ask = vi.spyOn(service, 'getOrderPage')
  for (const answer of [page(20, 70), page(20, 50), page(19, 30), page(10, 10)]) ask.mockResolvedValueOnce(answer)
  const list = useOrderList({ ...all, type: 2 }, orderQuery)
  await vi.waitFor(() => expect(list.state.data).toHaveLength(20))
  for (let next = 2; next <= 5; next++) await list.loadNextPage()
  expect(list.state).toMatchObject({ data: { length: 69 }, status: 'nomore' })
  expect(ask).toHaveBeenCalledTimes(4)
  ask.mockRestore()
})

test('returns the last six months, grouped by year', () => {
  const years = orderMonthColumns(dayjs('2027-03-31'))
  expect(years.map(({ text, months }) => [text, ...months.map((month) => `${month.text} ${month.value}`)])).toEqual([
    ['2026年', '10月 2026-10', '11月 2026-11', '12月 2026-12'],
    ['2027年', '1月 2027-01', '2月 2027-02', '3月 2027-03'],
  ])
})
