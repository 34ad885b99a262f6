/** For work that nothing waits for. If it fails, that is only logged. */
export function inBackground(what: string, work: Promise<unknown>): void {
  work.catch((failure) => console.debug(`${what}失败:`, failure))
}
