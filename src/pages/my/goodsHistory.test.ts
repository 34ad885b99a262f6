import { afterEach, expect, it, vi } from 'vitest'
import type { GoodsItem } from '@/base/goodsItem'
import { footprintsOf, formatFootprintDate, groupsByDay } from './goodsHistory'

afterEach(() => void vi.useRealTimers())

it.each([
  ['2027-05-20', '今天'],
  ['2027-05-19', '昨天'],
  ['2027-03-09', '3月9日'],
  ['2026-12-31', '2026年12月31日'],
])('formats %s as %s', (day, name) => {
  vi.useFakeTimers({ now: new Date(2027, 4, 20, 0, 5) })
  expect(formatFootprintDate(day)).toBe(name)
})

it('shows the full date of yesterday on New Year’s Day', () => {
  vi.useFakeTimers({ now: new Date(2027, 0, 1, 9) })
  expect(formatFootprintDate('2026-12-31')).toBe('2026年12月31日')
})

it('merges the goods of a day that is spread over two pages', () => {
  const pages: Record<string, GoodsItem[]>[] = [
    { '2027-05-20': [{ id: 1 }], '2027-05-19': [{ id: 2 }] },
    { '2027-05-19': [{ id: 3 }], '2027-05-18': [{ id: 4 }] },
  ]
  const groups = groupsByDay(pages.flatMap((page) => footprintsOf(page)))
  expect(groups.map(({ date, list }) => [date, ...list.map(({ id }) => id)])).toEqual([
    ['2027-05-20', 1],
    ['2027-05-19', 2, 3],
    ['2027-05-18', 4],
  ])
})
