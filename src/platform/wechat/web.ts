import { openElsewhere } from '../outside'
import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { WechatPlugin } from './plugin'

const requireWechat = (): void => {
  if (standIns.wechat !== 'works') throw new Unavailable('WeChat')
}
const open = (what: string, details: object): void =>
  openElsewhere(`weixin://${what}?${new URLSearchParams(Object.entries(details))}`)

export const find: WechatPlugin['find'] = async () => {
  if (standIns.wechat === 'fails') throw new Error('It is not known whether WeChat is available')
  return { found: standIns.wechat === 'works' }
}

export const launchMiniProgram: WechatPlugin['launchMiniProgram'] = async (options) => {
  requireWechat()
  open('mini-program', options)
}

export const openMiniProgram: WechatPlugin['openMiniProgram'] = async (options) => {
  requireWechat()
  if (standIns.miniProgram === 'never') return new Promise(() => {})
  if (standIns.miniProgram === 'fails') throw new Error('The mini program did not open')
  open('open-mini-program', options)
}

export const share: WechatPlugin['share'] = async (options) => {
  requireWechat()
  if (standIns.share === 'fails') throw new Error('The share failed')
  open('share', options)
}

export const login: WechatPlugin['login'] = async () => {
  requireWechat()
  return { code: 'sample-wechat-code' }
}

export const openCustomerServiceChat: WechatPlugin['openCustomerServiceChat'] = async (options) => {
  requireWechat()
  open('customer-service', options)
}
