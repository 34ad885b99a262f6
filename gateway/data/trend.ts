import dayjs from 'dayjs'
import type { Fields } from '../family'

const units = [
  { unit: 'hour', statDate: 'H', same: 'YYYY-MM-DD HH' },
  { unit: 'day', statDate: 'YYYY-MM-DD', same: 'YYYY-MM-DD' },
  { unit: 'month', statDate: 'YYYY-MM', same: 'YYYY-MM' },
] as const

/** The hours, days or months of a report. Each has a function `isIn` that checks whether a time belongs to it. */
export const pointsOf = ({ startTime, endTime, granularity }: Fields) => {
  const { unit, statDate, same } = units[Number(granularity) as 0 | 1 | 2]
  const points = []
  for (let at = dayjs(startTime).startOf(unit); at.isBefore(endTime); at = at.add(1, unit)) {
    const start = at.format(same)
    points.push({ statDate: at.format(statDate), isIn: (time: string) => time.startsWith(start) })
  }
  return points
}
