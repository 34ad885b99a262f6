import { afterEach, expect, test, vi } from 'vitest'
import { defaultDateTabs, type Granularity } from './dateRanges'
import { mergeFansTrends } from './fansReport'
import {
  buildValueAxis,
  formatMetricValue,
  formatStatCell,
  formatStatLabel,
  formatTooltipDate,
  pointsSoFar,
} from './trend'

afterEach(() => void vi.useRealTimers())

test.each<[unknown, Granularity, cell: string, label: string, tooltip: string]>([
  [9, 0, '09:00', '09', '09:00'],
  ['09', 0, '09:00', '09', '09:00'],
  ['09:00', 0, '09:00', '09', '09:00'],
  ['24', 0, '24', '-', '24'],
  ['2024-03-05 00:00:00', 1, '2024-03-05 00:00:00', '24-03-05', '2024-03-05'],
  ['24-03-05', 1, '24-03-05', '24-03-05', '2024-03-05'],
  ['2024-03', 2, '2024-03', '24-03', '2024-03'],
  ['24-03', 2, '24-03', '24-03', '2024-03'],
  ['上旬', 1, '上旬', '上旬', '上旬'],
  [null, 1, '-', '-', '-'],
])(
  'formats the date %s with granularity %s as "%s" in tables, "%s" on the axis and "%s" in the tooltip',
  (date, granularity, ...texts) => {
    expect([formatStatCell, formatStatLabel, formatTooltipDate].map((format) => format(date, granularity))).toEqual(
      texts,
    )
  },
)

test('leaves out the hours of today that are still to come', () => {
  vi.useFakeTimers({ now: new Date(2024, 2, 10, 0, 20) })
  const points = [0, '01:00', '合计'].map((statDate) => ({ statDate }))
  const [today, yesterday] = defaultDateTabs
  expect(pointsSoFar(points, today!)).toEqual([{ statDate: 0 }])
  expect(pointsSoFar(points, yesterday!)).toEqual(points)
  expect(pointsSoFar(null, yesterday!)).toEqual([])
})

test('formats a value with its name and unit', () => {
  expect(formatMetricValue('orderTotal', 2, '有效订单', '单')).toBe('有效订单：2单')
  expect(formatMetricValue('payTotal', 2.5)).toBe('¥2.50')
})

test.each([
  ['zeros only', [0, 0], true, [0, 1], ['0', '1']],
  ['large amounts', [3, 100], true, [0, 50, 100], ['0.00', '50', '100']],
  ['small amounts', [5], true, [0, 2.5, 5], ['0.00', '2.50', '5.00']],
  ['counts', [1, 2], false, [0, 1, 2], ['0', '1', '2']],
  ['refunds', [3, -20], true, [-20, -2.5, 0, 3], ['-20', '-2.50', '0.00', '3.00']],
])('builds the axis for %s', (_, values, isMoney, ticks, texts) => {
  const { min, max, text } = buildValueAxis(values, isMoney)
  expect(ticks.map((tick) => text!(tick))).toEqual(texts)
  expect([min, max]).toEqual([0, values.some(Boolean) ? 0 : 1])
})

test('puts dates that are only in the second trend last', () => {
  const direct = [{ statDate: '03-02', value: '4' }, { value: 9 }]
  const recommend = [
    { statDate: '03-01', value: 1 },
    { statDate: '03-02', value: '?' },
  ]
  expect(mergeFansTrends({ direct, recommend })).toEqual([
    { statDate: '03-02', direct: 4, recommend: 0 },
    { statDate: '03-01', direct: 0, recommend: 1 },
  ])
})
