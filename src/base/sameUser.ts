import { bus } from './bus'

let visit = 0
bus.on('user:gone', () => {
  visit++
})

/**
 * For what a user has begun and its answer may outlive him: `const isHere = sameUser()` at its start, and after an await
 * `if (!isHere()) return`. Whoever signs in again after his session has expired is the same.
 */
export function sameUser(): () => boolean {
  const begun = visit
  return () => begun === visit
}
