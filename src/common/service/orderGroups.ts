import { query } from './client'

/** A WeChat group into which the user's cloud device posts. */
export interface OrderGroup {
  id: number
  /** The group's id in WeChat. */
  roomId?: string
  roomName?: string
  roomAvatar?: string
  enabled?: number
  /** The official source group whose posts are repeated in this group. A group without one can't be enabled. */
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
  /** The user's custom follow tasks, one per row. */
  customRoomList?: { id: number; groupId?: number; roomName?: string; roomAvatar?: string; enabled?: number }[]
}

export const getChartRoomList2 = (body: { roomName: string } = { roomName: '' }) =>
  query<ChatRoomList>('/api/vov/orderGroupConfig/getChartRoomList2', body)
