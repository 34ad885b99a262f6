import { errorToLog } from '@/common/service/client'

/** For work that nothing waits for. If it fails, only the reason is logged, not the data of a response. */
export function inBackground(what: string, work: Promise<unknown>): void {
  work.catch((failure) => console.debug(`${what}失败:`, errorToLog(failure)))
}
