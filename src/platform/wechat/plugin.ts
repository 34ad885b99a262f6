import { registerPlugin } from '@capacitor/core'

export interface MiniProgram {
  /** The mini program's account id, not its app id. */
  id: string
  path: string
  /** 0: the released version. */
  type: 0
}

/** A mini program by its app id. */
export interface OpenSdkMiniProgram {
  appId: string
  path: string
  version: 'release'
}

export interface WechatShare {
  /** A chat, or the moments. */
  scene: 'WXSceneSession' | 'WXSceneTimeline'
  /** 0 web page, 1 text, 2 one image, 4 video. */
  type: 0 | 1 | 2 | 4
  title?: string
  /** The text of a text share, else the description. */
  summary?: string
  href?: string
  /** The thumbnail of a web page or video. WeChat takes 32 kB at most. */
  thumb?: string
  /** The image of an image share, the address of a video. */
  media?: string
}

/** To be implemented by the native shell over the WeChat SDK. Images are "file://" paths or web addresses. */
export interface WechatPlugin {
  /** `found`: whether the SDK is ready to use. Rejects when that can't be told. */
  find(): Promise<{ found: boolean }>
  launchMiniProgram(options: MiniProgram): Promise<void>
  /** By the open SDK, which may never answer. */
  openMiniProgram(options: OpenSdkMiniProgram): Promise<void>
  share(options: WechatShare): Promise<void>
  /** Authorisation only: a code that the gateway exchanges once. Rejects when the user declines. */
  login(): Promise<{ code: string }>
  /** The enterprise customer-service chat. */
  openCustomerServiceChat(options: { corpid: string; url: string }): Promise<void>
}

export const Wechat = registerPlugin<WechatPlugin>('Wechat', { web: () => import('./web') })
