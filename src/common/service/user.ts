import { post, query } from './client'
import { paths } from './paths'

export interface UserPreview {
  avatar?: string
  nickname?: string
}

/** Who owns an invite code. */
export const getInviterByCode = (body: { inviteCode: string }) => query<UserPreview>(paths.getInviterByCode, body)

export interface Superior extends UserPreview {
  /** Empty or absent when the user has no superior. */
  inviteCode?: string
  wechat?: string
}

export const getSuperiorInfo = (body: { userId: number | string }) => query<Superior>(paths.getSuperiorInfo, body)

type AccountSwitch = 'jdCouponLinkMode' | 'globalMessageBlock' | 'personalizeGoodsRecommend' | 'orderPrivacy'
export type ProfileChange = Partial<Record<'nickname' | 'wechatId' | 'wechatImage', string> & Record<AccountSwitch, 0 | 1>>

/** Changes only the fields given; refresh the user store afterwards. */
export const updateUserInfo = (body: ProfileChange) => post(paths.updateUserInfo, body)

/** The code comes from a WeChat login that only authorises. */
export const bindWechat = (body: { channel: 0; code: string }) => post(paths.bindWechat, body)
