import { readTime } from '@/base/times'
import type { Amount } from './shops'

/** By how much the gateway's clock is ahead of the phone's, in ms, when it was told last. */
let lead = 0

/** In Unix seconds; not every answer has it. */
export function noteServerTime(seconds?: Amount): void {
  if (Number(seconds)) lead = Number(seconds) * 1000 - Date.now()
}

/** What the phone's clock, which may be wrong, shows at a moment of the gateway's. 0 where there is none. */
export const byPhoneClock = (time: unknown): number => {
  const moment = readTime(time)?.valueOf()
  return moment ? moment - lead : 0
}
