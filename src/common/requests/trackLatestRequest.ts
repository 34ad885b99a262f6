/**
 * Recognises outdated responses when requests overlap. Create `const requests = trackLatestRequest()` next to the
 * state. Call `const isLatest = requests.start()` at the start of each request, and `if (!isLatest()) return` after
 * each await. After `requests.cancel()`, the response to the running request counts as outdated, too.
 */
export function trackLatestRequest() {
  let newest = 0
  function start(): () => boolean {
    const request = ++newest
    return () => request === newest
  }
  const cancel = (): void => {
    newest++
  }
  return { start, cancel }
}
