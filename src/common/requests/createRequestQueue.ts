import { rememberUser } from '@/base/rememberUser'

/**
 * Sends requests one after the other, so that changes of the same thing can't overtake each other. Create
 * `const enqueue = createRequestQueue()` next to the requests, and call `enqueue(() => save(form))`. Each request starts when the previous
 * one has succeeded or failed. If the user has signed out by then, it rejects instead. Before you load a form, `await enqueue()` waits for
 * the changes that were sent. Later changes don't wait for the loading.
 */
export function createRequestQueue(): <T = void>(send?: () => Promise<T>) => Promise<T> {
  let last: Promise<unknown> = Promise.resolve()
  return <T>(send = async () => undefined as T) => {
    const isSameUser = rememberUser()
    const begin = () => (isSameUser() ? send() : Promise.reject({ errMsg: 'user:gone' }))
    const response = last.then(begin, begin)
    last = response
    return response
  }
}
