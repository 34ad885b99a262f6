/**
 * For requests about one thing that mustn't overtake each other, such as the saving of settings and their next loading:
 * `const inTurn = takeTurns()` beside the requests, then `inTurn(() => save(form))`. Each begins once the one before has ended, in
 * whatever way.
 */
export function takeTurns(): <T>(send: () => Promise<T>) => Promise<T> {
  let last: Promise<unknown> = Promise.resolve()
  return (send) => {
    const mine = last.then(send, send)
    last = mine
    return mine
  }
}
