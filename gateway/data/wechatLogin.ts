import { remember, type SampleState } from '../state'
import { device } from './cloudBilling'
import { avatarPicture } from './pictures'

/** A login expires after two minutes. */
const lifetime = 120_000

/**
 * What the user has done on the phone whose WeChat account is going to run on the device. The page
 * /sample/scan simulates that phone.
 */
export type Step = 'waiting' | 'scanned' | 'accepted' | 'refused' | 'expired'
const codes: Record<Step, number> = { waiting: 0, scanned: 1, accepted: 2, refused: 4, expired: 0 }

/** The login that is waiting for the other phone. */
export const wechatLogin = () =>
  remember('wechatLogin', () => ({
    uuid: '',
    isPush: false,
    step: 'expired' as Step,
    endsAt: 0,
    isVerified: false,
    hasToken: false,
  }))

export function beginLogin(isPush: boolean): string {
  const uuid = `login-${Date.now()}`
  const fresh = {
    uuid,
    isPush,
    step: 'waiting' as const,
    endsAt: Date.now() + lifetime,
    isVerified: false,
    hasToken: false,
  }
  return Object.assign(wechatLogin(), fresh).uuid
}

export function loginStatus(uuid: string, { cloudLogin }: SampleState) {
  const login = wechatLogin()
  const { step, endsAt, isVerified, hasToken } = login
  const left = uuid === login.uuid && step !== 'expired' ? Math.max(Math.ceil((endsAt - Date.now()) / 1000), 0) : 0
  if (left && step === 'scanned' && cloudLogin.verifies && !isVerified) return { authUrl: '/sample/wechat-check', uuid }
  const isKnown = step === 'scanned' || step === 'accepted'
  return {
    uuid,
    status: codes[step],
    expiredTime: left,
    ...(isKnown && { avatar: avatarPicture('wechat'), nickname: '栗子的小助手' }),
    extNotifyData: isKnown && !hasToken ? { type: 11 } : null,
  }
}

/** Completes the login. Returns whether the device is online now. */
export function finishLogin(state: SampleState): boolean {
  if (wechatLogin().step !== 'accepted') return false
  wechatLogin().step = 'expired'
  Object.assign(device(), { online: 1, onlineTime: 0, wxNickname: device().wxNickname || '栗子的小助手' })
  state.wechatOffline = false
  return true
}
