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
  ['all states are sorted', {}, { state: null, sortField: 1 }],
  ['or not', { sortField: undefined }, { state: null }],
  ['by expiry only the invalid ones', { sortField: 4 }, { state: 2, sortField: 4 }],
  ['one state is not sorted, and keeps the activity', { state: 0, sortField: 4, activityType: 0 }, { state: 0, activityType: 0 }],
])('%s', (_, changes, sent) => {
  const { type, allianceTypeCode, createOrderTime } = all
  const query = JSON.parse(JSON.stringify(orderQuery({ ...all, ...changes })))
  expect(query).toEqual({ type, allianceTypeCode, createOrderTime, ...sent })
})

test("the team's orders go on after the last one held, also when a page of former filters comes late", async () => {
  connectSession()
  signIn()
  const asked = watchRequest<{ currentPage: number; queryParams: { paymentTime?: string } }>('/api/order/getPage')
  const places = () => asked().map(({ currentPage, queryParams }) => [currentPage, queryParams.paymentTime])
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
  expect(places()).toEqual([
    [1, ''],
    [2, first],
    [1, ''],
    [2, second],
  ])
  expect(new Set(list.state.data.map(({ orderNo }) => orderNo)).size).toBe(list.state.data.length)

  Object.assign(filters, all)
  await list.refresh()
  await list.loadNextPage()
  expect(places()).toEqual([
    [1, undefined],
    [2, undefined],
  ])
})

test('orders without a time don’t send the list back to its start', async () => {
  const page = (...times: (string | null)[]) => ({
    data: { resultList: Array.from({ length: 20 }, (_, n) => ({ paymentTime: times[n] ?? null })) },
  })
  const ask = vi.spyOn(service, 'getOrderPage').mockResolvedValueOnce(page('09:00', '08:00')).mockResolvedValueOnce(page())
  const list = useOrderList({ ...all, type: 2 }, orderQuery)
  await vi.waitFor(() => expect(list.state.data).toHaveLength(20))
  await list.loadNextPage()
  await list.loadNextPage()
  expect(ask.mock.calls.map(([{ queryParams }]) => queryParams)).toMatchObject([{ paymentTime: '' }, { paymentTime: '08:00' }])
  expect(list.state.status).toBe('nomore')
  ask.mockRestore()
})

test("a page that lacks an order doesn't end the team's, whose total counts those that are left", async () => {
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

test('the months reach back into the year before', () => {
  const years = orderMonthColumns(dayjs('2027-03-31'))
  expect(years.map(({ text, months }) => [text, ...months.map((month) => `${month.text} ${month.value}`)])).toEqual([
    ['2026年', '10月 2026-10', '11月 2026-11', '12月 2026-12'],
    ['2027年', '1月 2027-01', '2月 2027-02', '3月 2027-03'],
  ])
})
