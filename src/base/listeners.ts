/** The listeners of one event. */
export interface Listeners<Payload> {
  /** Returns a function that removes the listener. */
  add(listener: (payload: Payload) => void): () => void
  /** Calls all listeners. If one throws, the error is logged and the others still run. */
  emit(payload: Payload): void
}

export function createListeners<Payload = void>(): Listeners<Payload> {
  const listeners = new Set<(payload: Payload) => void>()
  return {
    add(listener) {
      listeners.add(listener)
      return () => listeners.delete(listener)
    },
    emit(payload) {
      for (const listener of [...listeners]) {
        try {
          listener(payload)
        } catch (error) {
          console.error('A listener failed', error)
        }
      }
    },
  }
}
