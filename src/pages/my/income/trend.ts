import dayjs, { type Dayjs } from 'dayjs'
import { asSent, moneyRounded } from '@/base/numbers'
import { twoDigits } from '@/base/times'
import type { ValueAxis } from '@/components/chart/chartPoint'
import type { DateRangeTab, Granularity } from './dateRanges'

/** What a report counted in one hour, day or month, by the keys of its metrics. */
export interface TrendPoint {
  statDate?: string | number | null
  [metric: string]: unknown
}

const moneyMetrics: readonly string[] = ['payTotal', 'settlementAmount']
export const isMoney = (metric: string): boolean => moneyMetrics.includes(metric)

/** Whatever is no number counts as none. */
export const countOf = (value: unknown): number => (Number.isFinite(Number(value)) ? Number(value) : 0)

const trimToText = (value: unknown): string => String(value ?? '').trim()

/** The gateway writes nine o'clock as 9, 09 or 09:00. NaN for what is no hour. */
function parseHourOfDay(value: unknown): number {
  const [hour = ''] = trimToText(value).split(':')
  return /^\d+$/.test(hour) && Number(hour) < 24 ? Number(hour) : Number.NaN
}

/** Days and months come in full or without their century. */
function parseStatDate(value: unknown): Dayjs | undefined {
  const text = trimToText(value)
  const [, century = '20', yearAndMonth, day = '-01'] = /^(\d\d)?(\d\d-\d\d)(-\d\d)?$/.exec(text.slice(0, 10)) ?? []
  const date = dayjs(yearAndMonth ? century + yearAndMonth + day : text)
  return text && date.isValid() ? date : undefined
}

/** Of today there is nothing to tell yet beyond this hour. */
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

/** In a table. */
export function formatStatCell(statDate: unknown, granularity: Granularity): string {
  const hour = granularity === 0 && hourText(statDate)
  return hour ? `${hour}:00` : trimToText(statDate) || '-'
}

/** Under the axis. */
export function formatStatLabel(statDate: unknown, granularity: Granularity): string {
  if (granularity === 0) return hourText(statDate) ?? '-'
  return parseStatDate(statDate)?.format(granularity === 2 ? 'YY-MM' : 'YY-MM-DD') ?? (trimToText(statDate) || '-')
}

/** Over a point that was tapped. */
export function formatTooltipDate(statDate: unknown, granularity: Granularity): string {
  if (granularity === 0) return formatStatCell(statDate, granularity)
  return parseStatDate(statDate)?.format(granularity === 2 ? 'YYYY-MM' : 'YYYY-MM-DD') ?? (trimToText(statDate) || '-')
}

/** With its sign, as in the cells and the table of a report. */
export const metricText = (metric: string, value: unknown): string => (isMoney(metric) ? `¥${moneyRounded(value)}` : asSent(value))

/** In the chart, where a value is a number: "有效订单：2单". */
export function formatMetricValue(metric: string, value: number, label = '', unit = ''): string {
  const text = `${isMoney(metric) ? metricText(metric, value) : Math.round(value)}${unit}`
  return label ? `${label}：${text}` : text
}

/** From 0 up, or down to refunds. Counts have no halves; small amounts need their cents. */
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
