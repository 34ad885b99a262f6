import { type ApiResponse, post, query } from './client'
import type { ListAnswer, ListRequest } from './lists'

/** A WeChat group of the cloud device into which it posts. */
export interface OrderGroup {
  id: number
  /** WeChat's own id. */
  roomId?: string
  roomName?: string
  roomAvatar?: string
  enabled?: number
  /** The official source group that it follows; a group without one can't be enabled. */
  bindSourceRoomId?: string
  bindSourceRoomName?: string
  bindSourceRoomAvatar?: string
  bindSourceMaterial?: number | string
}

export interface ChatRoomList {
  enabledNum?: number
  allNum?: number
  totalCount?: number
  officialRoomList?: OrderGroup[]
  /** Custom follow tasks, each as a row. */
  customRoomList?: { id: number; groupId?: number; roomName?: string; roomAvatar?: string; enabled?: number }[]
}

export const getChartRoomList2 = (body: { roomName: string } = { roomName: '' }) =>
  query<ChatRoomList>('/api/vov/orderGroupConfig/getChartRoomList2', body)

/** Reads the device's WeChat contacts again; `result`, beside the data, tells whether that is done. */
export const syncContact = (): Promise<ApiResponse & { result?: boolean }> => post('/api/vov/orderGroupConfig/syncContact')

/** A group among the device's contacts. */
export interface ContactGroup {
  id: number
  roomId: string
  roomName?: string
  roomAvatar?: string
  roomVersion?: number | string
  roomOwner?: string
  memberCount?: number
  /** The device's WeChat account owns the group. */
  isLeader?: boolean
}

/** queryParams: roomName. */
export const getContactList2 = (body: ListRequest) => query<ListAnswer<ContactGroup>>('/api/vov/orderGroupConfig/getContactList2', body)

type FollowTarget = Pick<ContactGroup, 'roomId' | 'roomName' | 'roomAvatar' | 'roomVersion' | 'roomOwner'>

/** Posts what chosen members write in one group into others. */
export interface CustomFollowTask {
  id: number
  bindSourceId?: number
  bindSourceRoomId?: string
  bindSourceRoomName?: string
  bindSourceRoomAvatar?: string
  targetRoomList?: FollowTarget[]
  follower?: { userWxRoomId?: string }[]
  enabled?: number
}

/** Without an id: every task. */
export const queryCustomChartRoomList = (body: { id?: number | string } = {}) =>
  query<CustomFollowTask[]>('/api/vov/orderGroupConfig/queryCustomChartRoomList', body)

export const updateCustomChartRoomEnabled = (body: { id: number | string; enabled: 0 | 1 }) =>
  post('/api/vov/orderGroupConfig/updateCustomChartRoomEnabled', body)
