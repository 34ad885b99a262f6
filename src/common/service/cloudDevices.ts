import { get, post, query } from './client'
import { lacksIdentity } from './payments'

/** The user's current cloud device and the WeChat account logged into it. */
export interface CloudDeviceInfo {
  id?: number
  deviceId?: number | string
  /** The id of the device's Q&A configuration. */
  bindId?: number | string
  /** Missing if the user has no device. */
  expiredTime?: string | number
  /** 1 while the WeChat account is online. */
  online?: number | boolean
  /** In seconds. */
  onlineTime?: number
  wxNickname?: string
}

export const getBillIssueUserBaseInfo = () => query<CloudDeviceInfo | null>('/api/vov/login/getBillIssueUserBaseInfo')

/** Loads the parameters of the page on which WeChat verifies the device's login. */
export const loginVerifyUuid = () => get<{ uuid?: string; ua?: string }>('/api/vov/login/loginVerifyUuid')

export interface DeviceOrderRequest {
  packageId: number
  /** 0 opens a device, 1 renews one. */
  orderType: 0 | 1
  expectAmount: number
  /** 1 Alipay, 2 the account's balance. */
  payType: 1 | 2
  createContract: 1
  /** Only needed to renew a device. */
  deviceId?: number | string
}

/**
 * The client shows no toast if the user pays from their balance without a verified identity: the
 * caller asks them to verify it.
 */
export const createDeviceOrder = (body: DeviceOrderRequest) =>
  post<{ orderNo: string }>('/api/lzv/vov/order/createDeviceOrder', body, {
    handlesNetworkError: true,
    handlesError: (refusal) => body.payType === 2 && lacksIdentity(refusal),
  })
