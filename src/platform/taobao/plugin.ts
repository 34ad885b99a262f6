import { registerPlugin } from '@capacitor/core'

export interface TaobaoOpenOptions {
  /** A Taobao or Tmall link, or a longer text that holds one. */
  url: string
  openType: 'native'
  linkKey: 'taobao'
  /** Where Taobao's own way back leads. */
  backUrl: string
}

export interface TaobaoAuthorizationOptions {
  /** Shown to the user on Taobao's authorisation page. */
  iconUrl: string
  appName: string
  appKey: string
}

/** To be implemented by the native shell over the Taobao SDK. */
export interface TaobaoPlugin {
  /** `code` 0: ready. */
  init(): Promise<{ code: number }>
  /** `status`: whether the Taobao app opened. */
  openByUrl(options: TaobaoOpenOptions): Promise<{ status: boolean }>
  /** Resolves once the user has signed in to Taobao, rejects when that was given up. */
  login(): Promise<void>
  /** Asks the signed-in user to authorise this app. `accessToken` is for the gateway. */
  authorize(options: TaobaoAuthorizationOptions): Promise<{ status: boolean; accessToken: string }>
  logout(): Promise<void>
}

export const Taobao = registerPlugin<TaobaoPlugin>('Taobao', { web: () => import('./web') })
