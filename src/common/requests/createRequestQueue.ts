import { CancelledError } from '@/base/handledError'
import { rememberUser } from '@/base/rememberUser'

/**
 * Sends requests one after the other, so that changes of the same thing can't overtake each other. Create
 * `const changes = createRequestQueue()` next to the requests, and call `changes.add(() => save(form))`. Each
 * request starts when the previous one has succeeded or failed. If the user has signed out by then, it rejects
 * instead. Before you load a form, `await changes.ended()` waits for the changes that were sent. Later changes
 * don't wait for the loading.
 */
export function createRequestQueue() {
  let last: Promise<unknown> = Promise.resolve()
  function add<T>(send: () => Promise<T>): Promise<T> {
    const isSameUser = rememberUser()
    const begin = () => (isSameUser() ? send() : Promise.reject(new CancelledError('The user has signed out')))
    const response = last.then(begin, begin)
    last = response
    return response
  }
  return { add, ended: () => add(async () => {}) }
}
