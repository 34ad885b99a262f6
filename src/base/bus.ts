import { createListeners, type Listeners } from './listeners'

/** App-wide events, each with the type of its payload. Add new events here. */
export interface AppEvents {
  /** A scroll area inside a page was scrolled. */
  'lz:page-scroll': undefined
  /** The gateway has responded again, after a request that couldn't reach it. */
  'connection:back': undefined
  /**
   * The user returns from a payment. Nothing emits this yet: users return by the app's URL scheme, see
   * `app/schemeArguments.ts`.
   */
  'lz:alipay-return': { target: string; orderNo?: string }
  /**
   * The user has authorised JD and returned to the app. No page listens to this: pages use `onAuthorised`,
   * which watches the profile.
   */
  platformAuthSuccess: string | undefined
  /** The clipboard is empty or can't be read. The home page may show recommended goods instead. */
  'clipboard-recommend:try-show': undefined
  /** The user's balance has changed, or may have. The new amount isn't known until it is requested again. */
  'balance:moved': undefined
  /**
   * The current cloud device, or the WeChat account on it, has changed or may have. Whatever shows the
   * previous one must reload.
   */
  'cloud-device:switched': undefined
  /** The page of accounts asks the home page of cloud billing to run an action as soon as the user is back there. */
  'multi-account-action': { type: 'login' | 'addAccount' | 'replace' }
  /**
   * A request to save a share list or a landing page has ended, successfully or not. Lists that were
   * loaded before may be outdated.
   */
  'user-content:changed': undefined
  /**
   * The user has signed up for a dine-and-dash offer or cancelled a sign-up, or may have: a failed request can have
   * reached the gateway. Whatever shows sign-ups must reload.
   */
  'dine-and-dash:changed': undefined
  /** A new access token was stored. */
  'session:started': undefined
  /** The user is about to be signed out; requests sent now still carry the access token. */
  'session:ending': { serverSide: boolean }
  /** The user was signed out. */
  'session:ended': { serverSide: boolean }
  /**
   * The user has signed out or deleted their account, or another user has signed in after the session expired.
   * Everything in memory that belonged to the previous user must be dropped.
   */
  'user:gone': undefined
  /**
   * Emitted 300 ms after a login or after the user signed out. The app then checks for popups and, after a
   * login, for a new version.
   */
  'session:settled': { signedIn: boolean }
}

const events = new Map<keyof AppEvents, Listeners<never>>()

const listenersOf = <E extends keyof AppEvents>(event: E): Listeners<AppEvents[E]> => {
  const known = events.get(event) ?? createListeners()
  events.set(event, known)
  return known
}

export const bus = {
  /** Returns a function that removes the listener. */
  on: <E extends keyof AppEvents>(event: E, listener: (payload: AppEvents[E]) => void): (() => void) =>
    listenersOf(event).add(listener),
  emit<E extends keyof AppEvents>(event: E, ...payload: AppEvents[E] extends undefined ? [] : [AppEvents[E]]): void {
    listenersOf(event).emit(payload[0] as AppEvents[E])
  },
  /** Removes every listener of an event. */
  off(event: keyof AppEvents): void {
    events.delete(event)
  },
}
