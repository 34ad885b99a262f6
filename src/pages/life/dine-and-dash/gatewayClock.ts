import { readTime } from '@/base/times'
import type { Sent } from '../lifeDeals'

/** How many ms the gateway's clock is ahead of the phone's, as measured when the gateway last sent its time. */
let clockOffset = 0

/** Takes the gateway's time in Unix seconds. Not every response contains it. */
export function noteServerTime(seconds?: Sent): void {
  if (Number(seconds)) clockOffset = Number(seconds) * 1000 - Date.now()
}

/** Converts a time of the gateway to the phone's clock, which may be wrong. Returns 0 if there is no time. */
export const byPhoneClock = (time: unknown): number => {
  const moment = readTime(time)?.valueOf()
  return moment ? moment - clockOffset : 0
}
