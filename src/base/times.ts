import dayjs, { type Dayjs } from 'dayjs'

/**
 * Reads a time as the gateway sends it: as text in the phone's time zone ("2027-01-02 08:00:00"), as text with a time
 * zone, or in ms. Returns null if there is none.
 */
export function readTime(value: unknown): Dayjs | null {
  const text = String(value ?? '').trim()
  if (!text || text === '0') return null
  const ms = Number(text)
  // Older WebKit versions need a colon in the time zone.
  const textWithColon = text.replace(/(:\d\d(?:\.\d+)?[+-]\d\d)(\d\d)$/, '$1:$2')
  const time = dayjs(Number.isNaN(ms) ? textWithColon : ms)
  return time.isValid() ? time : null
}

/** Returns a text such as "2027-01-02 08:00", or an empty text if there is no time. */
export const timeText = (value: unknown, pattern = 'YYYY-MM-DD HH:mm'): string => readTime(value)?.format(pattern) ?? ''

/** Returns "今天", "昨天" or the month and day, such as "5-19". */
export function dayLabel(value: unknown): string {
  const time = readTime(value)
  const today = dayjs()
  if (time?.isSame(today, 'day')) return '今天'
  if (time?.isSame(today.subtract(1, 'day'), 'day')) return '昨天'
  return time?.format('M-D') ?? ''
}

/** Returns "09:05" for a time of today, otherwise the day as well: "5-19 09:05". */
export function momentLabel(value: unknown): string {
  const isToday = readTime(value)?.isSame(dayjs(), 'day')
  return timeText(value, isToday ? 'HH:mm' : 'M-D HH:mm')
}

export const twoDigits = (count: number): string => String(count).padStart(2, '0')

/**
 * Splits a time span into its parts, rounded up to whole seconds. Use `allHours` instead of `hours`
 * where days aren't shown.
 */
export function spanParts(ms: number) {
  const allSeconds = Math.max(Math.ceil((ms || 0) / 1000), 0)
  const allHours = Math.floor(allSeconds / 3600)
  return {
    days: Math.floor(allHours / 24),
    hours: allHours % 24,
    allHours,
    minutes: Math.floor(allSeconds / 60) % 60,
    seconds: allSeconds % 60,
  }
}

/** From the largest unit to the smallest. */
const ageUnits: [seconds: number, name: string][] = [
  [31_536_000, '年前'],
  [2_592_000, '个月前'],
  [86_400, '天前'],
  [3600, '小时前'],
  [60, '分钟前'],
]

/** Returns how long ago something was: "刚刚", "5分钟前" or "3个月前". Empty if there is no time. */
export function ageText(value: unknown): string {
  const time = readTime(value)
  if (!time) return ''
  const age = dayjs().diff(time, 'second')
  const unit = ageUnits.find(([seconds]) => age >= seconds)
  if (!unit) return '刚刚'
  const [seconds, name] = unit
  return `${Math.floor(age / seconds)}${name}`
}
