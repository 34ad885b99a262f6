import { get, post } from '@/common/service/client'

/** Loads the notes on custom invitation codes, as HTML. */
export const getCustomInviteCodeText = () => get<string>('/api/user/getCustomInviteCodeText')
export const updateCustomInviteCode = (body: { customInviteCode: string }) =>
  post('/api/user/updateCustomInviteCode', body, { handlesNetworkError: true })

export const isCustomCode = (code: string): boolean =>
  /^[\u4e00-\u9fa5]{3,8}$/.test(code) || /^(?=.*[A-Z\d])[\u4e00-\u9fa5A-Z\d]{5,10}$/.test(code)
