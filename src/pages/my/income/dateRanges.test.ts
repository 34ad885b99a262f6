import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import * as dictionary from '@/common/settings/dictionary'
import { type DateRangeTab, defaultDateTabs, loadDateTabs, resolveDateRange } from './dateRanges'

beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 2, 10, 14, 35) }))
afterEach(() => void vi.useRealTimers())

const lastDays: DateRangeTab = { name: '', granularity: 1, rangeType: 'lastDays' }
test.each([
  ['今日', defaultDateTabs[0]!, '2024-03-10', '2024-03-11'],
  ['昨日', defaultDateTabs[1]!, '2024-03-09', '2024-03-10'],
  ['近7日', defaultDateTabs[2]!, '2024-03-04', '2024-03-11'],
  ['今年', defaultDateTabs[4]!, '2024-01-01', '2024-03-11'],
  ['近一年', defaultDateTabs[5]!, '2023-03-10', '2024-03-11'],
  ['"lastDays" without a number of days', lastDays, '2024-03-04', '2024-03-11'],
  ['an unknown range type', { ...lastDays, rangeType: 'lastWeek' }, '2024-03-10', '2024-03-11'],
])('returns the start and end of the period for %s', (_, tab, start, end) => {
  expect(resolveDateRange(tab)).toEqual({ startTime: `${start} 00:00:00`, endTime: `${end} 00:00:00` })
})

test('loads the periods in the order set by operators, and skips invalid entries', async () => {
  const range = { granularity: 1, rangeType: 'lastDays' }
  const loadDict = vi.spyOn(dictionary, 'loadDict').mockResolvedValueOnce([
    { itemKey: 'b', itemLabel: '近90日', sort: 2, itemValue: JSON.stringify({ ...range, days: 90 }) },
    { itemKey: 'broken', itemValue: '{' },
    { itemKey: 'none', itemValue: '{"days":3}' },
    { itemKey: 'a', itemValue: { ...range, days: 0 } as never },
  ])
  expect(await loadDateTabs()).toEqual([
    { name: 'a', key: 'a', ...range },
    { name: '近90日', key: 'b', ...range, days: 90 },
  ])
  loadDict.mockResolvedValueOnce([{ itemKey: 'broken', itemValue: '{' }])
  expect(await loadDateTabs()).toBe(defaultDateTabs)
})
