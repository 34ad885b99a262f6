import { createListeners, type Listeners } from './listeners'

/** App-wide events and what each carries. Whoever needs a new one adds its line. */
export interface AppEvents {
  /** A part of a page that scrolls by itself has scrolled. */
  'lz:page-scroll': undefined
  /** The gateway answers again, after a request that found no way to it. */
  'connection:back': undefined
  /** The user comes back from a payment. Nothing sends it yet: he does so through the app's scheme, which `app/schemeArguments.ts` reads. */
  'lz:alipay-return': { target: string; orderNo?: string }
  /** A platform code, or nothing when it isn't known. Pages learn of it by `onAuthorised`. */
  platformAuthSuccess: string | undefined
  'clipboard-recommend:try-show': undefined
  /** Money has left the user's balance or come to it, or may have: nobody knows it before he asks again. */
  'balance:moved': undefined
  /** Another cloud device is the current one, or another WeChat runs on it, or may: what shows the former one asks again. */
  'cloud-device:switched': undefined
  /** What the home page of cloud billing does for another page, once it shows again. */
  'multi-account-action': { type: 'login' | 'addAccount' | 'replace' }
  /** Something that the user makes was sent to be saved, and that has ended, in whatever way: what was loaded before may lack it. */
  'own-work:sent': undefined
  /** A dine-and-dash sign-up isn't as the app shows it: what shows sign-ups asks again. */
  'dine-and-dash:unsure': undefined
  /** The user has signed up, or cancelled that. */
  'dine-and-dash:changed': undefined
  /** A new access token was stored. */
  'session:started': undefined
  /** The user is about to be signed out; requests sent now still carry the access token. */
  'session:ending': { serverSide: boolean }
  /** The user was signed out. */
  'session:ended': { serverSide: boolean }
  /** Somebody signed out, or another user has signed in where his session had expired: nothing that was his stays in memory. */
  'user:gone': undefined
  /** 300 ms after a login, or after the user signed out: popups may be looked for again, after a login also a new version. */
  'session:settled': { signedIn: boolean }
}

const events = new Map<keyof AppEvents, Listeners<never>>()

const listenersOf = <E extends keyof AppEvents>(event: E): Listeners<AppEvents[E]> => {
  const known = events.get(event) ?? createListeners()
  events.set(event, known)
  return known
}

export const bus = {
  /** Returns the function that stops listening. */
  on: <E extends keyof AppEvents>(event: E, listener: (payload: AppEvents[E]) => void): (() => void) => listenersOf(event).add(listener),
  emit<E extends keyof AppEvents>(event: E, ...payload: AppEvents[E] extends undefined ? [] : [AppEvents[E]]): void {
    listenersOf(event).tell(payload[0] as AppEvents[E])
  },
  /** Removes every listener of an event. */
  off(event: keyof AppEvents): void {
    events.delete(event)
  },
}
