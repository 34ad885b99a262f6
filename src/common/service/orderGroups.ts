import { query } from './client'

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
