import type { Dayjs } from 'dayjs'

export interface IssueMonth {
  name: string
  /** The name on the button. */
  short: string
  /** The number of the month in the ranking request. */
  value: number
}

/** This month and the three before it. */
export const issueMonths = (now: Dayjs): IssueMonth[] =>
  [0, 1, 2, 3].map((before) => {
    const month = now.subtract(before, 'month')
    return { name: month.format('YYYY年M月'), short: before ? month.format('M月') : '当月', value: 3 + before }
  })
