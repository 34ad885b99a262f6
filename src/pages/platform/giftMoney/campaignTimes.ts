import dayjs, { type Dayjs } from 'dayjs'

/** A timestamp in ms, or null if the user hasn't chosen a time. */
export type CampaignTime = number | null
export interface CampaignTimes {
  issueStart: CampaignTime
  issueEnd: CampaignTime
  usageStart: CampaignTime
  usageEnd: CampaignTime
}
export const emptyTimes = (): CampaignTimes => ({ issueStart: null, issueEnd: null, usageStart: null, usageEnd: null })

/** JD counts in whole hours: a period includes its first and its last hour completely. */
export type Precision = 'minute' | 'hour'
export type Side = 'start' | 'end'

/** Seven days. */
export const giftMoneyMaxSpanMs = 604_800_000

export const today = (): number => dayjs().startOf('day').valueOf()

export const normalizeToPrecision = (time: CampaignTime, precision: Precision): CampaignTime =>
  time === null ? null : dayjs(time).startOf(precision).valueOf()

/** Moves an end that doesn't fit its start to the nearest time that does, and times before today to today. */
function clampPair(start: CampaignTime, end: CampaignTime, precision: Precision): [CampaignTime, CampaignTime] {
  const from = start === null ? null : Math.max(normalizeToPrecision(start, precision)!, today())
  if (end === null) return [from, null]
  const latest = from === null ? Number.POSITIVE_INFINITY : from + giftMoneyMaxSpanMs
  return [from, Math.min(Math.max(normalizeToPrecision(end, precision)!, from ?? today()), latest)]
}

export function clampTimes(times: CampaignTimes, precision: Precision): CampaignTimes {
  const [issueStart, issueEnd] = clampPair(times.issueStart, times.issueEnd, precision)
  const [usageStart, usageEnd] = clampPair(times.usageStart, times.usageEnd, precision)
  return { issueStart, issueEnd, usageStart, usageEnd }
}

/** Formats a time for the gateway. With a precision of hours, "2027-01-01 10:00:00" is a start and "2027-01-01 15:59:59" an end. */
export function formatCampaignTime(time: CampaignTime, side: Side, precision: Precision): string {
  if (time === null) return ''
  const exact = dayjs(time)
  return (precision === 'hour' && side === 'end' ? exact.endOf('hour') : exact.startOf(precision)).format('YYYY-MM-DD HH:mm:ss')
}

const parts = [
  { unit: 'year', within: undefined, suffix: '年' },
  { unit: 'month', within: 'year', suffix: '月' },
  { unit: 'date', within: 'month', suffix: '日' },
  { unit: 'hour', within: 'day', suffix: '时' },
  { unit: 'minute', within: 'hour', suffix: '分' },
] as const

interface PickerOption {
  text: string
  value: number
}
/**
 * The columns of a picker for times from `min` to `max`. The options of a column depend on what is chosen in the columns before it. If
 * `minute` is given, it is the only minute.
 */
export function timeColumns(chosen: number, min: number, max: number, minute?: number): PickerOption[][] {
  const time = dayjs(chosen)
  const first = dayjs(min)
  const last = dayjs(max)
  const whole = { year: [0, 0], month: [0, 11], date: [1, time.daysInMonth()], hour: [0, 23], minute: [0, 59] } as const
  return parts.map(({ unit, within, suffix }) => {
    const end = (edge: Dayjs, index: 0 | 1) => (!within || time.isSame(edge, within) ? edge.get(unit) : whole[unit][index])
    const [from, to] = unit === 'minute' && minute !== undefined ? [minute, minute] : [end(first, 0), end(last, 1)]
    return Array.from({ length: to - from + 1 }, (_, n) => ({
      text: `${from + n + Number(unit === 'month')}${suffix}`,
      value: from + n,
    }))
  })
}
export const valuesOf = (time: number): number[] => parts.map(({ unit }) => dayjs(time).get(unit))

/** Converts the chosen values of the columns to a timestamp. A day that the month doesn't have becomes the last day of the month. */
export function timeFrom([year = 0, month = 0, date = 1, hour = 0, minute = 0]: number[]): number {
  const days = dayjs(new Date(year, month, 1)).daysInMonth()
  return new Date(year, month, Math.min(date, days), hour, minute).getTime()
}
