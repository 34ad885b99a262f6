import { beforeEach, expect, test, vi } from 'vitest'
import { query } from '@/common/service/client'
import { loadOwnActivities, statusOf, tagOf } from './ownActivities'

vi.mock('@/common/service/client', () => ({ get: vi.fn(), query: vi.fn() }))
const rows = (count: number) => ({ data: { resultList: Array.from({ length: count }, (_, id) => ({ id })) } })
const requests = () =>
  vi
    .mocked(query)
    .mock.calls.map(([path, body]) => [path.split('/')[2], (body as { currentPage?: number })?.currentPage])
beforeEach(() => {
  vi.mocked(query).mockReset()
})

test('loads one feed after another until there are at least ten cards, and continues from the cursor', async () => {
  vi.mocked(query)
    .mockResolvedValueOnce(rows(9) as never)
    .mockResolvedValueOnce(rows(10) as never)
  const first = await loadOwnActivities('2')
  expect(first.list).toHaveLength(19)
  vi.mocked(query)
    .mockResolvedValueOnce(rows(0) as never)
    .mockResolvedValueOnce(rows(1) as never)
  const second = await loadOwnActivities('2', first.cursor)
  expect(second.list).toHaveLength(1)
  expect(requests()).toEqual([
    ['mktSuperRedRace', 1],
    ['mktVipSprint', 1],
    ['mktVipSprint', 2],
    ['mktSalesRace', 1],
  ])
  expect((await loadOwnActivities('2', second.cursor)).list).toEqual([])
  expect(requests()).toHaveLength(4)
})

test('returns the cards that loaded before a feed failed, and tries that feed again on the next load', async () => {
  vi.mocked(query)
    .mockResolvedValueOnce(rows(3) as never)
    .mockRejectedValueOnce({ code: 500 })
  const { list, cursor } = await loadOwnActivities('1')
  expect(list).toHaveLength(3)
  vi.mocked(query).mockRejectedValueOnce({ code: 500 })
  await expect(loadOwnActivities('1', cursor)).rejects.toEqual({ code: 500 })
  expect(requests().slice(1)).toEqual([
    ['mktVipSprint', 1],
    ['mktVipSprint', 1],
  ])
})

test.each([
  ['all', ''],
  ['3', '3'],
  ['7', '1'],
  ['', '1'],
])('the query value status="%s" selects the filter "%s"', (query, status) => {
  expect(statusOf(query)).toBe(status)
})

test('finds a card’s tag whether its marketing type is a number or a string', () => {
  expect([0, '1', 2].map((marketingType) => tagOf({ type: 3, data: { marketingType } }))).toEqual([
    '超级0元购',
    '超级补贴',
    '拉新活动',
  ])
})
