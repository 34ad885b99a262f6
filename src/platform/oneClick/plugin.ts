import { registerPlugin } from '@capacitor/core'

/**
 * What the service's login page shows besides the masked phone number and the service's slogan. Pictures are
 * URLs or paths in the app.
 */
export interface OneClickPage {
  background: string
  loginText: string
  otherWayText: string
  /** The text next to the consent checkbox, which is unchecked at first. Parts with a `url` are links. */
  consent: { text: string; url?: string }[]
  /** The app's own buttons. A tap on one ends the login with its `provider`. */
  buttons: { provider: string; icon: string }[]
}

/** Not implemented in the native shells yet: it has to wrap the carriers' SDK for one-click login. */
export interface OneClickPlugin {
  /** Resolves if a login is possible now, and rejects if not. This may take seconds. */
  check(): Promise<void>
  /**
   * Shows the login page and resolves once the user has signed in. The page stays open until `close`. Rejects
   * with the `code` "30008" and the data {`provider`} if the user taps one of the app's own buttons, and with
   * "30003" if they close the page.
   */
  login(page: OneClickPage): Promise<{ accessToken: string; openid: string }>
  close(): Promise<void>
}

export const OneClick = registerPlugin<OneClickPlugin>('OneClick', { web: () => import('./web') })
