import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { OneClickPlugin } from './plugin'

export const check: OneClickPlugin['check'] = async () => {
  if (standIns.oneClick === 'missing') throw new Unavailable('One-click login')
}

export const login: OneClickPlugin['login'] = async () => {
  await check()
  if (standIns.oneClick === 'fails') throw new Error('The carrier refused the login')
  return { accessToken: 'sample-one-click-token', openid: 'sample-openid' }
}

/** The browser shows no page, so there is nothing to close. */
export const close: OneClickPlugin['close'] = async () => {}
