import { get, post, query } from './client'

/** The user's current cloud device and the WeChat account logged into it. */
export interface CloudDeviceInfo {
  id?: number
  deviceId?: number | string
  /** Names the device's Q&A configuration. */
  bindId?: number | string
  /** Absent: the user has no device. */
  expiredTime?: string | number
  /** 1 while the WeChat account is online. */
  online?: number | boolean
  /** Seconds. */
  onlineTime?: number
  wxNickname?: string
}

export const getBillIssueUserBaseInfo = () => query<CloudDeviceInfo | null>('/api/vov/login/getBillIssueUserBaseInfo')

/** For the device's WeChat verification page. */
export const loginVerifyUuid = () => get<{ uuid?: string; ua?: string }>('/api/vov/login/loginVerifyUuid')

export interface DeviceOrderRequest {
  packageId: number
  /** 0 opens a device, 1 renews one. */
  orderType: 0 | 1
  expectAmount: number
  /** 1 Alipay, 2 the account's balance. */
  payType: 1 | 2
  createContract: 1
  /** Only to renew. */
  deviceId?: number | string
}

/** Code 10400 with payType 2 shows no toast: the caller asks for the identity check. */
export const createDeviceOrder = (body: DeviceOrderRequest) =>
  post<{ orderNo: string }>('/api/lzv/vov/order/createDeviceOrder', body, { isLossTold: true })
