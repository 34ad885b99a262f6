import { type ApiResponse, get, post, query } from '@/common/service/client'
import type { ListAnswer, ListRequest } from '@/common/service/lists'
import type { SourceGroup } from '@/common/service/sourceGroups'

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

/** Lets the device post into an order group, or stops it; `vovWxRoomId` is the record's id. */
export const updateChartRoomEnabled = (body: { enabled: 0 | 1; vovWxRoomId: number }) =>
  post('/api/vov/orderGroupConfig/updateChartRoomEnabled', body)

/** Takes an order group off the list; `roomId` is the record's id. */
export const delChartRoom = (body: { roomId: number }) => post('/api/vov/orderGroupConfig/delChartRoom', body)

type NewOrderGroup = Pick<ContactGroup, 'roomId' | 'roomName' | 'roomVersion' | 'roomOwner' | 'memberCount' | 'roomAvatar'>
/** Makes a group of the contacts an order group. */
export const addBillIssueChartRoom = ({ roomId, roomName, roomVersion, roomOwner, memberCount, roomAvatar }: NewOrderGroup) =>
  post('/api/vov/orderGroupConfig/addBillIssueChartRoom', { roomId, roomName, roomVersion, roomOwner, memberCount, roomAvatar })

/** The group is never offered again. */
export const addIgnoreChartRoom = (body: { roomId: string }) => post('/api/vov/orderGroupConfig/addIgnoreChartRoom', body)

/** A member of one of the device's groups. */
export interface GroupMember {
  id: number | string
  memberWxId: string
  memberNickName?: string
  memberAvatar?: string
  /** Of a chosen one: the id of the contact group in which he was found … */
  userWxRoomId?: number | string
  /** … and that group's name. */
  roomName?: string
}

/** queryParams: id of the contact group, name. */
export const fetchChartRoomMemberList = (body: ListRequest) =>
  query<ListAnswer<GroupMember>>('/api/vov/orderGroupConfig/getChartRoomMemberList', body)
/** The same for tasks that follow several groups. */
export const getChartRoomMemberList2 = (body: ListRequest) =>
  query<ListAnswer<GroupMember>>('/api/vov/orderGroupConfig/getChartRoomMemberList2', body)

/** The kinds of official groups, each as a record {code: name}. */
const getAllPurchaseChartRoomEnum = () => get<Record<string, string>[]>('/api/vov/sourceGroup/getAllPurchaseChartRoomEnum')
export const allSources = { key: '', name: '全部' }
/** A tab for each kind, the first for all of them. */
export async function sourceTypeTabs(): Promise<{ key: string; name: string }[]> {
  const { data } = await getAllPurchaseChartRoomEnum()
  return [allSources, ...(data ?? []).flatMap((kind) => Object.entries(kind).map(([key, name]) => ({ key, name })))]
}

/** Lets an order group follow an official one. */
export const bindBillIssueChartRoom = (body: {
  id: number
  bindSourceRoomId: SourceGroup['id']
  bindSourceRoomName?: string
  bindSourceRoomType?: number
  bindSourceMaterial?: SourceGroup['sourceMaterial']
}) => post('/api/vov/orderGroupConfig/bindBillIssueChartRoom', body)

/** Whether a change was carried out stands beside the data. */
export const isDone = (reply: ApiResponse): boolean => Boolean((reply as { result?: unknown }).result)
