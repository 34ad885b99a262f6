import { openElsewhere } from '../outside'
import { standIns } from '../standIns'
import { Unavailable } from '../unavailable'
import type { TaobaoPlugin } from './plugin'

const requireTaobao = (): void => {
  if (standIns.taobao === 'missing') throw new Unavailable('The Taobao SDK')
}

export const init: TaobaoPlugin['init'] = async () => {
  requireTaobao()
  return { code: 0 }
}

export const openByUrl: TaobaoPlugin['openByUrl'] = async ({ url }) => {
  requireTaobao()
  if (standIns.taobao === 'refuses') return { status: false }
  openElsewhere(`taobao://open?url=${encodeURIComponent(url)}`)
  return { status: true }
}

export const login: TaobaoPlugin['login'] = async () => {
  requireTaobao()
  if (standIns.taobao === 'refuses') throw new Error('The user cancelled the login')
}

export const authorize: TaobaoPlugin['authorize'] = async () => {
  requireTaobao()
  return standIns.taobao === 'works'
    ? { status: true, accessToken: 'sample-taobao-token' }
    : { status: false, accessToken: '' }
}

export const logout: TaobaoPlugin['logout'] = async () => requireTaobao()
