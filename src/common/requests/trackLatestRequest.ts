/**
 * Recognises outdated responses when requests overlap. Create `const startRequest = trackLatestRequest()` next to the state. Call
 * `const isLatest = startRequest()` at the start of each request, and `if (!isLatest()) return` after each await.
 */
export function trackLatestRequest(): () => () => boolean {
  let newest = 0
  return () => {
    const request = ++newest
    return () => request === newest
  }
}
