import dayjs, { type Dayjs } from 'dayjs'

export interface CalendarDay {
  week: string
  /** Undefined for the empty cells before the first and after the last day of the month. */
  day?: number
  /** "2027-01-02" */
  value?: string
}
export interface CalendarMonth {
  name: string
  /** The first day of the month: "2027-01-01". */
  date: string
  /** The weeks of the month. */
  children: CalendarDay[][]
  /** The index of the week on screen. */
  current: number
}

export const dayText = (day: Dayjs): string => day.format('YYYY-MM-DD')
const weekdays = [...'日一二三四五六']

/** Returns the weeks of a month. A week starts on Sunday. */
export function buildMonthGrid(firstDay: Dayjs): CalendarDay[][] {
  const before = firstDay.day()
  const count = firstDay.daysInMonth()
  return Array.from({ length: Math.ceil((before + count) / 7) }, (_, row) =>
    weekdays.map((week, column) => {
      const day = row * 7 + column - before + 1
      return day < 1 || day > count ? { week } : { week, day, value: dayText(firstDay.date(day)) }
    }),
  )
}

/** Returns the previous month, the current one and the next. */
export const calendarMonths = (today = dayjs()): CalendarMonth[] =>
  [-1, 0, 1].map((offset) => {
    const firstDay = today.add(offset, 'month').startOf('month')
    const children = buildMonthGrid(firstDay)
    const current = children.findIndex((week) => week.some(({ value }) => value === dayText(today)))
    return { name: `${firstDay.month() + 1}月`, date: dayText(firstDay), children, current: Math.max(current, 0) }
  })
