/**
 * Only the newest question's answer counts. `const ask = latest()` beside the state; then, where it is asked:
 * `const isLatest = ask()`, and after each await `if (!isLatest()) return`.
 */
export function latest(): () => () => boolean {
  let newest = 0
  return () => {
    const question = ++newest
    return () => question === newest
  }
}
