import { registerPlugin } from '@capacitor/core'

export interface MiniProgram {
  /** The mini program's account id, not its app id. */
  id: string
  path: string
  /** 0 is the released version. */
  type: 0
}

/** A mini program that is identified by its app id. */
export interface OpenSdkMiniProgram {
  appId: string
  path: string
  version: 'release'
}

export interface WechatShare {
  /** A chat or the user's moments. */
  scene: 'WXSceneSession' | 'WXSceneTimeline'
  /** 0 web page, 1 text, 2 one image, 4 video. */
  type: 0 | 1 | 2 | 4
  title?: string
  /** The text of a text share, otherwise the description. */
  summary?: string
  href?: string
  /** The thumbnail of a web page or video. WeChat accepts 32 kB at most. */
  thumb?: string
  /** The image of an image share, or the URL of a video. */
  media?: string
}

/** Not implemented in the native shells yet: it has to wrap the WeChat SDK. Images are "file://" paths or web URLs. */
export interface WechatPlugin {
  /** `found` is true if the SDK is ready to use. Rejects if that can't be determined. */
  find(): Promise<{ found: boolean }>
  launchMiniProgram(options: MiniProgram): Promise<void>
  /** Uses the open SDK, which may never respond. */
  openMiniProgram(options: OpenSdkMiniProgram): Promise<void>
  share(options: WechatShare): Promise<void>
  /**
   * Only asks the user for authorisation. Resolves with a code that the gateway can use once.
   * Rejects if the user declines.
   */
  login(): Promise<{ code: string }>
  /** Opens a chat with the customer service of an enterprise account. */
  openCustomerServiceChat(options: { corpid: string; url: string }): Promise<void>
}

export const Wechat = registerPlugin<WechatPlugin>('Wechat', { web: () => import('./web') })
