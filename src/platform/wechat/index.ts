import { inShell, shellHas } from '../shell'
import type { MiniProgram, WechatPlugin, WechatShare } from './plugin'

export type { MiniProgram, WechatShare }

const load = () => import('./plugin')

/** WeChat's functions. Each of them rejects if WeChat refuses or the user declines. */
export type WechatService = Omit<WechatPlugin, 'find'>

const service: WechatService = {
  launchMiniProgram: async (options) => (await load()).Wechat.launchMiniProgram(options),
  openMiniProgram: async (options) => (await load()).Wechat.openMiniProgram(options),
  share: async (options) => (await load()).Wechat.share(options),
  login: async () => (await load()).Wechat.login(),
  openCustomerServiceChat: async (options) => (await load()).Wechat.openCustomerServiceChat(options),
}

/** Resolves with the WeChat service, or with undefined if there is none. Rejects if the phone can't find that out. */
export async function findWechat(): Promise<WechatService | undefined> {
  if (inShell() && !shellHas('Wechat')) return undefined
  const { Wechat } = await load()
  const { found } = await Wechat.find()
  return found ? service : undefined
}
