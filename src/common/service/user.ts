import { post, query } from './client'
import { paths } from './paths'

export interface UserPreview {
  avatar?: string
  nickname?: string
}

/** Resolves with the owner of an invite code. */
export const getInviterByCode = (body: { inviteCode: string }) => query<UserPreview>(paths.getInviterByCode, body)

export interface Superior extends UserPreview {
  /** Empty or missing if the user has no superior. */
  inviteCode?: string
  wechat?: string
}

export const getSuperiorInfo = (body: { userId: number | string }) => query<Superior>(paths.getSuperiorInfo, body)

type AccountSwitch = 'jdCouponLinkMode' | 'globalMessageBlock' | 'personalizeGoodsRecommend' | 'orderPrivacy'
export type ProfileChange = Partial<
  Record<'nickname' | 'wechatId' | 'wechatImage', string> & Record<AccountSwitch, 0 | 1>
>

/** Changes only the given fields. Update the user store afterwards. */
export const updateUserInfo = (body: ProfileChange) => post(paths.updateUserInfo, body)

/** `code` comes from WeChat's `login()`, which only authorises the app and doesn't sign the user in. */
export const bindWechat = (body: { channel: 0; code: string }) => post(paths.bindWechat, body)
