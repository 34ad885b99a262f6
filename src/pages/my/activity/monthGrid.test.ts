import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { buildMonthGrid, calendarMonths } from './monthGrid'

test.each([
  ['2026-02-01', 4, 0, 0],
  ['2024-06-01', 6, 6, 6],
])(
  'the month of %s has %d weeks, with %d empty cells before its first day and %d after its last',
  (first, weeks, before, behind) => {
    const grid = buildMonthGrid(dayjs(first))
    const days = grid.flat().map(({ day }) => day)
    expect(grid).toHaveLength(weeks)
    expect([days.indexOf(1), days.length - 1 - days.lastIndexOf(dayjs(first).daysInMonth())]).toEqual([before, behind])
  },
)

test('returns November, December and January for 31 December, and selects the week of that day', () => {
  const months = calendarMonths(dayjs('2026-12-31'))
  expect(months.map(({ name, date }) => [name, date])).toEqual([
    ['11月', '2026-11-01'],
    ['12月', '2026-12-01'],
    ['1月', '2027-01-01'],
  ])
  expect(months[1]!.children[months[1]!.current]!.map(({ value }) => value)).toContain('2026-12-31')
})
