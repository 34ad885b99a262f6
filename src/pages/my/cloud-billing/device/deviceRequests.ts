import { get, post, query } from '@/common/service/client'

/** Logs the device's WeChat out. */
export const checkWechatLogout = () => post('/api/vov/login/checkWechatLogout')

/** One of the user's devices. */
export interface MultiDeviceItem {
  deviceId: number | string
  wxNickname?: string
  wxAvatar?: string
  /** 1: online. */
  wxLoginStatus?: number
  isCurrentDevice?: number
  expiredTime?: string | number
}
export const multiDeviceList = (body: { wxLoginStatus?: 0 | 1 }) =>
  query<{ deviceList?: MultiDeviceItem[]; deviceLimit?: number } | null>('/api/vov/multiDevice/list', body)

/**
 * Makes this device the current one. The timeout is shorter than usual, because the user can't do
 * anything else meanwhile.
 */
export const multiDeviceSwitch = (fields: { deviceId: MultiDeviceItem['deviceId'] }) =>
  get('/api/vov/multiDevice/switch', fields, { isReading: false, timeout: 20_000 })
