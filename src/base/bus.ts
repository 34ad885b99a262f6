/** App-wide events and what each carries. Whoever needs a new one adds its line. */
export interface AppEvents {
  'lz:page-scroll': undefined
  'lz:alipay-return': { target: string; orderNo?: string }
  /** A platform code, or nothing when it isn't known. */
  platformAuthSuccess: string | undefined
  'clipboard-recommend:try-show': undefined
  /** A new access token was stored. */
  'session:started': undefined
  /** The user is about to be signed out; requests sent now still carry the access token. */
  'session:ending': { serverSide: boolean }
  /** The user was signed out. */
  'session:ended': { serverSide: boolean }
  /** 300 ms after a login, or after the user signed out: popups may be looked for again, after a login also a new version. */
  'session:settled': { signedIn: boolean }
}

type Listener<E extends keyof AppEvents> = (payload: AppEvents[E]) => void
const listeners = new Map<keyof AppEvents, Set<Listener<never>>>()

export const bus = {
  /** Returns the function that stops listening. */
  on<E extends keyof AppEvents>(event: E, listener: Listener<E>): () => void {
    const known = listeners.get(event) ?? new Set()
    listeners.set(event, known.add(listener as Listener<never>))
    return () => known.delete(listener as Listener<never>)
  },
  emit<E extends keyof AppEvents>(event: E, ...payload: AppEvents[E] extends undefined ? [] : [AppEvents[E]]): void {
    for (const listener of [...(listeners.get(event) ?? [])]) {
      try {
        ;(listener as Listener<E>)(payload[0] as AppEvents[E])
      } catch (error) {
        console.error(`A listener of ${event} failed`, error)
      }
    }
  },
  /** Removes every listener of an event. */
  off(event: keyof AppEvents): void {
    listeners.delete(event)
  },
}
