/** For what nobody waits for: a failure is noted, without what a reply held. */
export function inBackground(what: string, work: Promise<unknown>): void {
  work.catch((failure: { message?: string; errMsg?: string; msg?: string } | undefined) =>
    console.debug(`${what}失败:`, failure?.message ?? failure?.errMsg ?? failure?.msg),
  )
}
