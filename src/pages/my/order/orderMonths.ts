import dayjs, { type Dayjs } from 'dayjs'

/** Returns the last six months, grouped by year, for the columns of a picker. */
export function orderMonthColumns(now: Dayjs = dayjs()) {
  const years: { text: string; value: string; months: { text: string; value: string }[] }[] = []
  for (let before = 5; before >= 0; before--) {
    const month = now.subtract(before, 'month')
    const year = month.format('YYYY')
    if (years.at(-1)?.value !== year) years.push({ text: `${year}年`, value: year, months: [] })
    years.at(-1)!.months.push({ text: month.format('M月'), value: month.format('YYYY-MM') })
  }
  return years
}
