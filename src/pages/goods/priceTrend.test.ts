import { afterEach, expect, test, vi } from 'vitest'
import { priceTrendSeries } from './priceTrend'

afterEach(() => {
  vi.useRealTimers()
})

test('returns the prices since the given number of days ago, sorted by day', () => {
  vi.useFakeTimers({ now: new Date('2026-03-08T18:00:00') })
  const points = [
    { recordDate: '2026-03-08', price: 3 },
    { recordDate: '2026-02-28', price: 9 },
    { recordDate: '2026-03-01', price: 1 },
    { recordDate: '2026-03-02 00:00:00', price: 2 },
    // Some points have no day.
    { recordDate: null, price: 8 },
  ]
  expect(priceTrendSeries(points, 7)).toEqual({ dates: ['03-01', '03-02', '03-08'], values: [1, 2, 3] })
  expect(points[0]!.price).toBe(3)
})
