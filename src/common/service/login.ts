import { toast } from '@/router'
import { type ApiResponse, get, post, type TransportFailure } from './client'

/** The user's profile, as the gateway sends it. */
export interface UserInfo {
  userId?: string
  mobile?: string
  nickname?: string
  avatar?: string
  registerTime?: string
  /** The promoter level, 1 to 3. */
  levelId?: number
  levelName?: string
  inviteCode?: string
  /** Chosen by the user. */
  customInviteCode?: string
  wechatId?: string
  wechatImage?: string
  wechatNickName?: string
  /** Platforms authorised: only 0 means no. */
  taobaoAuth?: number | null
  pddAuth?: number | null
  jdAuth?: number | null
  vip?: number | null
  jdCouponLinkMode?: number
  globalMessageBlock?: number
  personalizeGoodsRecommend?: number
  orderPrivacy?: number
}

export interface LoginReply {
  accessToken: string
  /** A mobile number must still be bound. */
  needMobile?: boolean
  /** An invite code must still be entered … */
  showBindInviteCode?: boolean
  /** … or may be skipped. */
  skipBindInviteCode?: boolean
}

export const login = (body: object) => post<LoginReply>('/api/user/login', body)
export const unionLogin = (body: object) => post<LoginReply>('/api/userUnionLogin/login', body)
export const bindMobile = (body: object) => post<LoginReply>('/api/userUnionLogin/bindMobile', body)
/** With an `accessToken` as a step of the login, without one for the signed-in user. */
export const fillInviteCode = (body: { inviteCode: string; accessToken?: string }) =>
  post('/api/user/fillInviteCode', body, { isLossTold: true })
export const skipInviteCode = (body: { accessToken: string }) => post('/api/user/skipInviteCode', body)
export const logout = () => post('/api/user/logout', undefined, { isQuiet: true })
/** An answer without a profile counts as a lost one: it must not take the place of the profile that is there. */
export async function getBaseInfo({ isQuiet = false } = {}): Promise<ApiResponse<UserInfo>> {
  const reply = await get<UserInfo | undefined>('/api/user/getBaseInfo', undefined, { isQuiet })
  if (reply.data?.userId) return reply as ApiResponse<UserInfo>
  if (!isQuiet) toast('网络错误,请求超时')
  throw { errMsg: 'request:fail no profile' } satisfies TransportFailure
}
