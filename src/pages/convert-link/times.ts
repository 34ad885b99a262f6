import { timeText } from '@/base/times'

/** Formats a time as "01月31日 08:00:00". Returns a text that isn't a time as it is. */
const dayAndTime = (time: string | number = '') => timeText(time, 'MM月DD日 HH:mm:ss') || String(time)

export const timeSpan = (start?: string | number, end?: string | number): string =>
  `${dayAndTime(start)}~${dayAndTime(end)}`
