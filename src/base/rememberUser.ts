import { bus } from './bus'

let userChanges = 0
bus.on('user:gone', () => {
  userChanges++
})

/**
 * Returns a function that tells whether the user is still the same. Call `const isSameUser = rememberUser()` at the
 * start of an action, and `if (!isSameUser()) return` after an `await`, because a response may arrive after the user
 * has signed out. A user who signs in again after their session has expired counts as the same.
 */
export function rememberUser(): () => boolean {
  const changesAtStart = userChanges
  return () => changesAtStart === userChanges
}
