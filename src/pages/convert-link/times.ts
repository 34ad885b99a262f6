import { readTime, timeText } from '@/base/times'

/** Formats a time as "01月31日 08:00:00". Returns a text that isn't a time as it is. */
const dayAndTime = (time: string | number = '') => timeText(time, 'MM月DD日 HH:mm:ss') || String(time)

export const timeSpan = (start?: string | number, end?: string | number): string => `${dayAndTime(start)}~${dayAndTime(end)}`

/** Whether the switch for the super red packet is shown. Operators set either a boolean, or `show` with an optional time span. */
export function isSuperPkgSwitchShown(setting: unknown): boolean {
  if (typeof setting === 'boolean') return setting
  const { show, beginDate, endDate } = Object(setting)
  if (show !== true && show !== 'true') return false
  const now = Date.now()
  const [begin, end] = [beginDate, endDate].map((date) => (date ? (readTime(date)?.valueOf() ?? Number.NaN) : now))
  return begin! <= now && end! >= now
}
