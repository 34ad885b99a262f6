/** Those who listen to one event. Adding one returns the function that removes it. */
export interface Listeners<Payload> {
  add(listener: (payload: Payload) => void): () => void
  tell(payload: Payload): void
}

export function createListeners<Payload = void>(): Listeners<Payload> {
  const known = new Set<(payload: Payload) => void>()
  return {
    add(listener) {
      known.add(listener)
      return () => known.delete(listener)
    },
    tell(payload) {
      for (const listener of [...known]) {
        try {
          listener(payload)
        } catch (error) {
          console.error('A listener failed', error)
        }
      }
    },
  }
}
