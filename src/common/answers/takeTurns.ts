import { sameUser } from '@/base/sameUser'

/**
 * For changes of one thing that mustn't overtake each other, such as the saving of settings: `const inTurn = takeTurns()` beside the
 * requests, then `inTurn(() => save(form))`. Each begins once the one before has ended, in whatever way, and never in another user's
 * name. Before a form is loaded, `await inTurn()` waits for what was sent; nobody waits for the loading.
 */
export function takeTurns(): <T = void>(send?: () => Promise<T>) => Promise<T> {
  let last: Promise<unknown> = Promise.resolve()
  return <T>(send = async () => undefined as T) => {
    const isHere = sameUser()
    const begin = () => (isHere() ? send() : Promise.reject({ errMsg: 'user:gone' }))
    const mine = last.then(begin, begin)
    last = mine
    return mine
  }
}
