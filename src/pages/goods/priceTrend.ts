import dayjs from 'dayjs'
import { readTime } from '@/base/times'
import type { PricePoint } from './goodsRequests'

/** The days of a line chart and their prices, the earliest first. */
export interface PriceSeries {
  dates: string[]
  values: number[]
}

/** Returns the prices since the given number of days ago. */
export function priceTrendSeries(points: readonly PricePoint[], days: number): PriceSeries {
  const from = dayjs().subtract(days, 'day').startOf('day')
  const shown = points
    .flatMap(({ recordDate, price }) => {
      const date = readTime(recordDate)
      return date && !date.isBefore(from) ? [{ date, price }] : []
    })
    .sort((a, b) => a.date.valueOf() - b.date.valueOf())
  return { dates: shown.map(({ date }) => date.format('MM-DD')), values: shown.map(({ price }) => price) }
}
