import { inShell, shellHas } from '../shell'
import type { MiniProgram, WechatPlugin, WechatShare } from './plugin'

export type { MiniProgram, WechatShare }

const load = () => import('./plugin')

/** Each of these fails when WeChat refuses or the user declines. */
export type WechatService = Omit<WechatPlugin, 'find'>

const service: WechatService = {
  launchMiniProgram: async (options) => (await load()).Wechat.launchMiniProgram(options),
  openMiniProgram: async (options) => (await load()).Wechat.openMiniProgram(options),
  share: async (options) => (await load()).Wechat.share(options),
  login: async () => (await load()).Wechat.login(),
  openCustomerServiceChat: async (options) => (await load()).Wechat.openCustomerServiceChat(options),
}

/** The WeChat service, or undefined where there is none. Fails when the phone can't tell. */
export async function findWechat(): Promise<WechatService | undefined> {
  if (inShell() && !shellHas('Wechat')) return undefined
  return (await (await load()).Wechat.find()).found ? service : undefined
}
