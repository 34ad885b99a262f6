import { registerPlugin } from '@capacitor/core'

export interface TaobaoOpenOptions {
  /** A Taobao or Tmall link, or a longer text that contains one. */
  url: string
  openType: 'native'
  linkKey: 'taobao'
  /** The URL scheme that Taobao's back button opens. */
  backUrl: string
}

export interface TaobaoAuthorizationOptions {
  /** Shown to the user on Taobao's authorisation page. */
  iconUrl: string
  appName: string
  appKey: string
}

/** Not implemented in the native shells yet: it has to wrap the Taobao SDK. */
export interface TaobaoPlugin {
  /** `code` 0 means that the SDK is ready. */
  init(): Promise<{ code: number }>
  /** `status` is true if the Taobao app has opened. */
  openByUrl(options: TaobaoOpenOptions): Promise<{ status: boolean }>
  /** Resolves once the user has signed in to Taobao, and rejects if they cancel. */
  login(): Promise<void>
  /** Asks the signed-in user to authorise this app. `accessToken` is for the gateway. */
  authorize(options: TaobaoAuthorizationOptions): Promise<{ status: boolean; accessToken: string }>
  logout(): Promise<void>
}

export const Taobao = registerPlugin<TaobaoPlugin>('Taobao', { web: () => import('./web') })
