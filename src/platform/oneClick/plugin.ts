import { registerPlugin } from '@capacitor/core'

/** What the service's own page shows besides the masked number and its slogan. Pictures are addresses or paths in the app. */
export interface OneClickPage {
  background: string
  loginText: string
  otherWayText: string
  /** The line beside the consent box, which starts unchecked; a part with an address is a link. */
  consent: { text: string; url?: string }[]
  /** Buttons of the app's own; a tap on one ends the login with its `provider`. */
  buttons: { provider: string; icon: string }[]
}

/** To be implemented by the native shell over the carriers' one-click login. */
export interface OneClickPlugin {
  /** Resolves when a login can be started, rejects when not. May take seconds. */
  check(): Promise<void>
  /**
   * Shows the service's page and resolves once the user has signed in there; the page stays until `close`. Rejects with
   * `code` "30008" and the data {`provider`} for a tap on a button of the app's own, with "30003" when the user closed the page.
   */
  login(page: OneClickPage): Promise<{ accessToken: string; openid: string }>
  close(): Promise<void>
}

export const OneClick = registerPlugin<OneClickPlugin>('OneClick', { web: () => import('./web') })
