import dayjs, { type Dayjs } from 'dayjs'
import { asSent, moneyRounded } from '@/base/numbers'
import { twoDigits } from '@/base/times'
import type { ValueAxis } from '@/components/chart/chartPoint'
import type { DateRangeTab, Granularity } from './dateRanges'

/** The values of a report's metrics in one hour, day or month, which is the `statDate`. */
export interface TrendPoint {
  statDate?: string | number | null
  [metric: string]: unknown
}

const moneyMetrics: readonly string[] = ['payTotal', 'settlementAmount']
export const isMoney = (metric: string): boolean => moneyMetrics.includes(metric)

/** Converts a value to a number. Anything that isn't one counts as 0. */
export const countOf = (value: unknown): number => (Number.isFinite(Number(value)) ? Number(value) : 0)

const trimToText = (value: unknown): string => String(value ?? '').trim()

/** Returns the hour of a point, or NaN if it isn't an hour. The gateway writes nine o'clock as 9, 09 or 09:00. */
function parseHourOfDay(value: unknown): number {
  const [hour = ''] = trimToText(value).split(':')
  return /^\d+$/.test(hour) && Number(hour) < 24 ? Number(hour) : Number.NaN
}

/**
 * Parses a day or a month. The gateway writes the year with four or with two digits: "2024-03-05",
 * "24-03-05", "2024-03" or "24-03".
 */
function parseStatDate(value: unknown): Dayjs | undefined {
  const text = trimToText(value)
  const parts = /^(\d\d)?(\d\d-\d\d)(-\d\d)?$/.exec(text.slice(0, 10))
  const date = dayjs(parts ? `${parts[1] ?? '20'}${parts[2]}${parts[3] ?? '-01'}` : text)
  return text && date.isValid() ? date : undefined
}

/** Returns the points of a trend. For today it leaves out the hours that are still to come. */
export function pointsSoFar<Point extends { statDate?: unknown }>(
  points: readonly Point[] | null | undefined,
  { rangeType }: DateRangeTab,
): Point[] {
  const known = Array.isArray(points) ? points : []
  return rangeType === 'today' ? known.filter(({ statDate }) => parseHourOfDay(statDate) <= dayjs().hour()) : known
}

const hourText = (value: unknown): string | undefined => {
  const hour = parseHourOfDay(value)
  return Number.isNaN(hour) ? undefined : twoDigits(hour)
}

/** Formats the date of a point for a table. */
export function formatStatCell(statDate: unknown, granularity: Granularity): string {
  const hour = granularity === 0 && hourText(statDate)
  return hour ? `${hour}:00` : trimToText(statDate) || '-'
}

/** Formats the date of a point for the axis of a chart. */
export function formatStatLabel(statDate: unknown, granularity: Granularity): string {
  if (granularity === 0) return hourText(statDate) ?? '-'
  return parseStatDate(statDate)?.format(granularity === 2 ? 'YY-MM' : 'YY-MM-DD') ?? (trimToText(statDate) || '-')
}

/** Formats the date of a point for its tooltip. */
export function formatTooltipDate(statDate: unknown, granularity: Granularity): string {
  if (granularity === 0) return formatStatCell(statDate, granularity)
  return parseStatDate(statDate)?.format(granularity === 2 ? 'YYYY-MM' : 'YYYY-MM-DD') ?? (trimToText(statDate) || '-')
}

/** Formats a value for the cells and the table of a report. Amounts start with "¥". */
export const metricText = (metric: string, value: unknown): string =>
  isMoney(metric) ? `¥${moneyRounded(value)}` : asSent(value)

/** Formats a value for the tooltip of a point: "有效订单：2单". */
export function formatMetricValue(metric: string, value: number, label = '', unit = ''): string {
  const text = `${isMoney(metric) ? metricText(metric, value) : Math.round(value)}${unit}`
  return label ? `${label}：${text}` : text
}

/**
 * Returns the axis of a chart. It always includes 0, and also negative values if there are refunds. Counts have whole
 * numbers as labels, small amounts have two decimals.
 */
export function buildValueAxis(values: readonly number[], isMoneyAxis: boolean): ValueAxis {
  const isEmpty = values.every((value) => value === 0)
  const isWhole = isEmpty || !isMoneyAxis
  return {
    min: 0,
    max: isEmpty ? 1 : 0,
    isWhole,
    text: (value) => value.toFixed(isWhole || Math.abs(value) >= 10 ? 0 : 2),
  }
}
