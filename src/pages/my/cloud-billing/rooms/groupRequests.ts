import { type ApiResponse, get, post, query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'
import type { SourceGroup } from '@/common/service/sourceGroups'

/**
 * Makes the device load its WeChat contacts again. `result`, next to `data` in the response, is true if that worked.
 */
export const syncContact = (): Promise<ApiResponse & { result?: boolean }> =>
  post('/api/vov/orderGroupConfig/syncContact')

/** A group in the device's WeChat contacts. */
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

/** `queryParams` can have `roomName`. */
export const getContactList2 = (body: ListRequest) =>
  query<ListReply<ContactGroup>>('/api/vov/orderGroupConfig/getContactList2', body)

/**
 * Enables or disables an order group, which is a group that the device posts to. `vovWxRoomId` is the
 * `id` of an `OrderGroup`.
 */
export const updateChartRoomEnabled = (body: { enabled: 0 | 1; vovWxRoomId: number }) =>
  post('/api/vov/orderGroupConfig/updateChartRoomEnabled', body)

/** Removes an order group from the list. `roomId` is the `id` of an `OrderGroup`, not its `roomId`. */
export const delChartRoom = (body: { roomId: number }) => post('/api/vov/orderGroupConfig/delChartRoom', body)

type NewOrderGroup = Pick<
  ContactGroup,
  'roomId' | 'roomName' | 'roomVersion' | 'roomOwner' | 'memberCount' | 'roomAvatar'
>
/** Adds a group from the contacts to the order groups. */
export const addBillIssueChartRoom = ({
  roomId,
  roomName,
  roomVersion,
  roomOwner,
  memberCount,
  roomAvatar,
}: NewOrderGroup) =>
  post('/api/vov/orderGroupConfig/addBillIssueChartRoom', {
    roomId,
    roomName,
    roomVersion,
    roomOwner,
    memberCount,
    roomAvatar,
  })

/** Removes a group from the contact list for good. */
export const addIgnoreChartRoom = (body: { roomId: string }) =>
  post('/api/vov/orderGroupConfig/addIgnoreChartRoom', body)

/** A member of one of the device's groups. */
export interface GroupMember {
  id: number | string
  memberWxId: string
  memberNickName?: string
  memberAvatar?: string
  /** Only for selected members: the `id` of the contact group in which they were found. */
  userWxRoomId?: number | string
  /** Only for selected members: the name of that group. */
  roomName?: string
}

/** `queryParams` has the `id` of the contact group, and can have `name`. */
export const fetchChartRoomMemberList = (body: ListRequest) =>
  query<ListReply<GroupMember>>('/api/vov/orderGroupConfig/getChartRoomMemberList', body)
/** The same for tasks with several source groups. */
export const getChartRoomMemberList2 = (body: ListRequest) =>
  query<ListReply<GroupMember>>('/api/vov/orderGroupConfig/getChartRoomMemberList2', body)

/** The kinds of official groups, as records of the form `{ code: name }`. */
const getAllPurchaseChartRoomEnum = () =>
  get<Record<string, string>[]>('/api/vov/sourceGroup/getAllPurchaseChartRoomEnum')
export const allSources = { key: '', name: '全部' }
/** Loads the tabs for the kinds of official groups. The first tab is for all of them. */
export async function sourceTypeTabs(): Promise<{ key: string; name: string }[]> {
  const { data } = await getAllPurchaseChartRoomEnum()
  return [allSources, ...(data ?? []).flatMap((kind) => Object.entries(kind).map(([key, name]) => ({ key, name })))]
}

/** Binds an order group to an official one, whose posts it then gets. */
export const bindBillIssueChartRoom = (body: {
  id: number
  bindSourceRoomId: SourceGroup['id']
  bindSourceRoomName?: string
  bindSourceRoomType?: number
  bindSourceMaterial?: SourceGroup['sourceMaterial']
}) => post('/api/vov/orderGroupConfig/bindBillIssueChartRoom', body)

/** Whether a change has worked. The gateway sends this next to `data` in the response. */
export const isDone = (reply: ApiResponse): boolean => Boolean((reply as { result?: unknown }).result)
