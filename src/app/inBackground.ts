/** Runs work that nothing waits for. If it fails, that is only logged, and what follows still runs. */
export function inBackground(what: string, work: () => unknown): void {
  // An async function also catches what `work` throws at once.
  const run = async () => work()
  run().catch((error) => console.debug(`${what}失败:`, error))
}
