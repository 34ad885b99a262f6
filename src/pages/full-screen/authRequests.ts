import { get, post, query } from '@/common/service/client'

/** The addresses where the user can authorise a platform: in its app, or on a web page. */
export interface AuthLinks {
  mobileUrl: string
  h5Url: string
}

export const getTbkCurrentAppKey = () => get<string | null>('/api/allianceAccount/getTbkCurrentAppKey')
/** `code` is the access token from the Taobao SDK. */
export const taoBaoAuthorization = (body: { code: string }) =>
  post('/api/platformAuthorization/taoBaoAuthorization', body)
export const pddAuthorization = () => query<AuthLinks>('/api/platformAuthorization/pddAuthorization')
/** `platformSource` is 4 on iOS and 3 on other systems. */
export const vipAuthorization = (body: { platformSource: 3 | 4 }) =>
  query<AuthLinks & { isAuthorized?: boolean }>('/api/platformAuthorization/vipAuthorization', body)
/** `type` is 1 on HarmonyOS and 0 on other systems. */
export const getJdCode = (body: { type: 0 | 1 }) => query<{ url: string }>('/api/platformAuthorization/getJdCode', body)
