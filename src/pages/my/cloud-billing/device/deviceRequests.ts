import { apiClient, post, query } from '@/common/service/client'

/** Logs the device's WeChat out. */
export const checkWechatLogout = () => post('/api/vov/login/checkWechatLogout')

/** One of the user's devices. */
export interface MultiDeviceItem {
  deviceId: number | string
  wxNickname?: string
  wxAvatar?: string
  /** 1 online. */
  wxLoginStatus?: number
  isCurrentDevice?: number
  expiredTime?: string | number
}
export const multiDeviceList = (body: { wxLoginStatus?: 0 | 1 }) =>
  query<{ deviceList?: MultiDeviceItem[]; deviceLimit?: number } | null>('/api/vov/multiDevice/list', body)

/** Makes this device the current one: not by `get`, which reads. */
export const multiDeviceSwitch = (data: { deviceId: MultiDeviceItem['deviceId'] }) =>
  apiClient.request({ method: 'GET', url: '/api/vov/multiDevice/switch', data })
