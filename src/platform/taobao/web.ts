import { openElsewhere } from '../outside'
import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { TaobaoPlugin } from './plugin'

const demand = (): void => {
  if (standIns.taobao === 'missing') throw new Unavailable('The Taobao SDK')
}

export const init: TaobaoPlugin['init'] = async () => {
  demand()
  return { code: 0 }
}

export const openByUrl: TaobaoPlugin['openByUrl'] = async ({ url }) => {
  demand()
  if (standIns.taobao === 'refuses') return { status: false }
  openElsewhere(`taobao://open?url=${encodeURIComponent(url)}`)
  return { status: true }
}

export const login: TaobaoPlugin['login'] = async () => {
  demand()
  if (standIns.taobao === 'refuses') throw new Error('The user gave up signing in')
}

export const authorize: TaobaoPlugin['authorize'] = async () => {
  demand()
  return standIns.taobao === 'works' ? { status: true, accessToken: 'sample-taobao-token' } : { status: false, accessToken: '' }
}

export const logout: TaobaoPlugin['logout'] = async () => demand()
