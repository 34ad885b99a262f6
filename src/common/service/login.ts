import { toast } from '@/router'
import { type ApiResponse, get, post, RequestError } from './client'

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
  /** The invite code that the user has chosen themselves. */
  customInviteCode?: string
  wechatId?: string
  wechatImage?: string
  wechatNickName?: string
  /** Whether the user has authorised these platforms. Only 0 means no. */
  taobaoAuth?: number | null
  pddAuth?: number | null
  jdAuth?: number | null
  vip?: number | null
  jdCouponLinkMode?: number
  globalMessageBlock?: number
  personalizeGoodsRecommend?: number
  orderPrivacy?: number
}

/** The code that friends enter when they sign up. Empty while the profile hasn't loaded. */
export const inviteCodeOf = ({ customInviteCode, inviteCode }: UserInfo): string => customInviteCode || inviteCode || ''

export interface LoginReply {
  accessToken: string
  /** The user must still bind a mobile number. */
  needMobile?: boolean
  /** The user must still enter an invite code. */
  showBindInviteCode?: boolean
  /** The user can skip the invite code. */
  skipBindInviteCode?: boolean
}

export const login = (body: object) => post<LoginReply>('/api/user/login', body)
export const unionLogin = (body: object) => post<LoginReply>('/api/userUnionLogin/login', body)
export const bindMobile = (body: object) => post<LoginReply>('/api/userUnionLogin/bindMobile', body)
/** Pass an `accessToken` if this is a step of the login. Without one, the code is for the signed-in user. */
export const fillInviteCode = (body: { inviteCode: string; accessToken?: string }) =>
  post('/api/user/fillInviteCode', body, { handlesNetworkError: true })
export const skipInviteCode = (body: { accessToken: string }) => post('/api/user/skipInviteCode', body)
export const logout = () => post('/api/user/logout', undefined, { isQuiet: true })
/**
 * Treats a response without a profile as a failed request. Otherwise it would replace the profile
 * that the app already has.
 */
export async function getBaseInfo({ isQuiet = false } = {}): Promise<ApiResponse<UserInfo>> {
  const reply = await get<UserInfo | undefined>('/api/user/getBaseInfo', undefined, { isQuiet })
  if (reply.data?.userId) return reply as ApiResponse<UserInfo>
  if (!isQuiet) toast('网络错误,请求超时')
  throw new RequestError({ errMsg: 'request:fail no profile' })
}
