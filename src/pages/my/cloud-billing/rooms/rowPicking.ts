import type { ApiResponse } from '@/common/service/client'
import { type ListReply, type ListRequest, withRows } from '@/common/service/lists'
import { getChartRoomList2, type OrderGroup } from '@/common/service/orderGroups'
import { isOn } from '@/common/settings/remoteSetting'
import type { TaskRoom } from './followTasks'
import { fetchChartRoomMemberList, type GroupMember, getChartRoomMemberList2, getContactList2 } from './groupRequests'

/** What `row-picker.vue` shows, and how many rows the user can select. */
export interface PickQuestion<Row extends object> {
  title: string
  load: (body: ListRequest, search: string) => Promise<ApiResponse<ListReply<Row> | null>>
  /** The field that identifies a row. */
  key: keyof Row
  name: (row: Row) => string | undefined
  picture: (row: Row) => string | undefined
  chosen: readonly Row[]
  /** The maximum number of selected rows. Default: 20. */
  limit?: number
  /** The toast if more rows are selected. There is a default text. */
  tooMany?: string
  /** Only one row can be selected: ticking another one replaces it. */
  single?: boolean
  /** Returns a message if no row can be added to the ticked ones. */
  refusal?: (ticked: Row[]) => string | undefined
  /** The text of an empty list. */
  empty?: string
  /** The toast if the user confirms without a selection. */
  none?: string
  /** Adds a button next to the search, which calls this and then reloads the list. */
  sync?: () => Promise<unknown>
  /** Keeps the sheet open when the user confirms, because another question follows immediately. */
  staysOpen?: boolean
  /** Adds a back arrow next to the title, which calls this with the ticked rows to return to the previous question. */
  back?: (ticked: Row[]) => void
}

type Look<Row extends object> = Pick<PickQuestion<Row>, 'name' | 'picture'>
const groupLook: Look<{ roomName?: string; roomAvatar?: string }> = {
  name: ({ roomName }) => roomName,
  picture: ({ roomAvatar }) => roomAvatar,
}
const memberLook: Look<GroupMember> = {
  name: ({ memberNickName }) => memberNickName,
  picture: ({ memberAvatar }) => memberAvatar,
}

/** Wraps rows that have already loaded in a list response. */
const listOf = <Row>(rows: Row[]): ApiResponse<ListReply<Row>> => ({
  data: { resultList: rows, totalCount: rows.length },
})

/** Asks for groups from the device's contacts. */
export const contactGroups = (
  question: Omit<PickQuestion<TaskRoom>, 'load' | 'name' | 'picture' | 'key'>,
): PickQuestion<TaskRoom> => ({
  ...question,
  ...groupLook,
  key: 'roomId',
  load: (body, roomName) => getContactList2({ ...body, queryParams: { roomName } }),
})

/** Asks for members of a group from the device's contacts. */
export const membersOf = (
  id: number | string | undefined,
  question: Omit<PickQuestion<GroupMember>, 'load' | 'name' | 'picture' | 'key'>,
  { several = false, roomName }: { several?: boolean; roomName?: string } = {},
): PickQuestion<GroupMember> => ({
  ...question,
  ...memberLook,
  key: 'id',
  load: async (body, name) => {
    if (!id) return listOf<GroupMember>([])
    const reply = await (several ? getChartRoomMemberList2 : fetchChartRoomMemberList)({
      ...body,
      queryParams: { id, name },
    })
    return withRows(reply, (member) => ({ ...member, userWxRoomId: id, roomName }))
  },
})

/** Asks for groups that the page already has, or that load all at once instead of in pages. */
export const groupsFromList = <Row extends { roomId?: string; roomName?: string; roomAvatar?: string }>(
  rows: readonly Row[] | (() => Promise<Row[]>),
  question: Omit<PickQuestion<Row>, 'load' | 'name' | 'picture' | 'key'>,
): PickQuestion<Row> => ({
  ...question,
  ...groupLook,
  key: 'roomId',
  load: async ({ currentPage }, search) => {
    if (currentPage !== 1) return listOf<Row>([])
    const all = typeof rows === 'function' ? await rows() : rows
    return listOf(all.filter(({ roomName }) => (roomName ?? '').includes(search)))
  },
})

export type EnabledRoom = Pick<OrderGroup, 'roomId' | 'roomName' | 'roomAvatar' | 'enabled'>

/**
 * Asks for groups in which posting is enabled. Those without a `roomId` are left out: they can't be
 * identified or have keyword rules.
 */
export const enabledRooms = (
  question: Omit<PickQuestion<EnabledRoom>, 'load' | 'name' | 'picture' | 'key'>,
): PickQuestion<EnabledRoom> => ({
  ...question,
  ...groupLook,
  key: 'roomId',
  load: async ({ currentPage }, roomName) => {
    if (currentPage !== 1) return listOf<EnabledRoom>([])
    const { data } = await getChartRoomList2({ roomName })
    const all: EnabledRoom[] = [...(data?.officialRoomList ?? []), ...(data?.customRoomList ?? [])]
    return listOf(all.filter(({ roomId, enabled }) => roomId && isOn(enabled)))
  },
})
