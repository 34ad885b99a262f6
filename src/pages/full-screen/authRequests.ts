import { get, post, query } from '@/common/service/client'

/** Where the user authorises a platform: in its app, or on the web. */
export interface AuthLinks {
  mobileUrl: string
  h5Url: string
}

export const getTbkCurrentAppKey = () => get<string | null>('/api/allianceAccount/getTbkCurrentAppKey')
/** `code`: what the Taobao SDK gave as access token. */
export const taoBaoAuthorization = (body: { code: string }) => post('/api/platformAuthorization/taoBaoAuthorization', body)
export const pddAuthorization = () => query<AuthLinks>('/api/platformAuthorization/pddAuthorization')
/** `platformSource`: 4 on iOS. */
export const vipAuthorization = (body: { platformSource: 3 | 4 }) =>
  query<AuthLinks & { isAuthorized?: boolean }>('/api/platformAuthorization/vipAuthorization', body)
/** `type`: 1 on HarmonyOS. */
export const getJdCode = (body: { type: 0 | 1 }) => query<{ url: string }>('/api/platformAuthorization/getJdCode', body)
