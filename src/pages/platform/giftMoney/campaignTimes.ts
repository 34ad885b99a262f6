import dayjs from 'dayjs'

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

/**
 * Formats a time for the gateway. With a precision of hours, "2027-01-01 10:00:00" is a start and
 * "2027-01-01 15:59:59" an end.
 */
export function formatCampaignTime(time: CampaignTime, side: Side, precision: Precision): string {
  if (time === null) return ''
  const endsWithHour = precision === 'hour' && side === 'end'
  const rounded = endsWithHour ? dayjs(time).endOf('hour') : dayjs(time).startOf(precision)
  return rounded.format('YYYY-MM-DD HH:mm:ss')
}

/** The columns of the picker. `within` is the unit that the columns before it add up to. */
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
 * The columns of a picker for times from `min` to `max`. The options of a column depend on what is chosen in the
 * columns before it. If `minute` is given, it is the only minute.
 */
export function timeColumns(chosen: number, min: number, max: number, minute?: number): PickerOption[][] {
  const time = dayjs(chosen)
  const first = dayjs(min)
  const last = dayjs(max)
  const lowest = { year: 0, month: 0, date: 1, hour: 0, minute: 0 }
  const highest = { year: 0, month: 11, date: time.daysInMonth(), hour: 23, minute: 59 }
  return parts.map(({ unit, within, suffix }) => {
    let from = !within || time.isSame(first, within) ? first.get(unit) : lowest[unit]
    let to = !within || time.isSame(last, within) ? last.get(unit) : highest[unit]
    if (unit === 'minute' && minute !== undefined) {
      from = minute
      to = minute
    }
    // `dayjs` counts the months from 0.
    const offset = unit === 'month' ? 1 : 0
    const options: PickerOption[] = []
    for (let value = from; value <= to; value++) options.push({ text: `${value + offset}${suffix}`, value })
    return options
  })
}
export const valuesOf = (time: number): number[] => parts.map(({ unit }) => dayjs(time).get(unit))

/**
 * Converts the chosen values of the columns to a timestamp. A day that the month doesn't have becomes
 * the last day of the month.
 */
export function timeFrom([year = 0, month = 0, date = 1, hour = 0, minute = 0]: number[]): number {
  const days = dayjs(new Date(year, month, 1)).daysInMonth()
  return new Date(year, month, Math.min(date, days), hour, minute).getTime()
}
