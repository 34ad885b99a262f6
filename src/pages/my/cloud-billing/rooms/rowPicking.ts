import type { ApiResponse } from '@/common/service/client'
import { type ListAnswer, type ListRequest, withRows } from '@/common/service/lists'
import { getChartRoomList2, type OrderGroup } from '@/common/service/orderGroups'
import type { TaskRoom } from './followTasks'
import { fetchChartRoomMemberList, type GroupMember, getChartRoomMemberList2, getContactList2 } from './groupRequests'

/** What the picker shows, and how much may be chosen there. */
export interface PickQuestion<Row extends object> {
  title: string
  load: (body: ListRequest, search: string) => Promise<ApiResponse<ListAnswer<Row> | null>>
  /** Tells rows apart. */
  key: keyof Row
  name: (row: Row) => string | undefined
  picture: (row: Row) => string | undefined
  chosen: readonly Row[]
  /** 20 where nothing is said … */
  limit?: number
  /** … and what a choice of more is told. */
  tooMany?: string
  /** Ticking one row takes back the other. */
  single?: boolean
  /** Why none may be added to these. */
  refusal?: (ticked: Row[]) => string | undefined
  /** What an empty list says, and a confirmation without a choice. */
  empty?: string
  none?: string
  /** A button beside the search does this, and loads the list anew. */
  sync?: () => Promise<unknown>
  /** The next question follows at once: the sheet stays open. */
  goesOn?: boolean
  /** Leads from an arrow beside the title to the question before; gets what is ticked so far. */
  back?: (ticked: Row[]) => void
}

type Look<Row extends object> = Pick<PickQuestion<Row>, 'name' | 'picture'>
const groupLook: Look<{ roomName?: string; roomAvatar?: string }> = {
  name: ({ roomName }) => roomName,
  picture: ({ roomAvatar }) => roomAvatar,
}
const memberLook: Look<GroupMember> = { name: ({ memberNickName }) => memberNickName, picture: ({ memberAvatar }) => memberAvatar }

/** Rows that are there already, as a list. */
const listOf = <Row>(rows: Row[]): ApiResponse<ListAnswer<Row>> => ({ data: { resultList: rows, totalCount: rows.length } })

/** The groups among the device's contacts. */
export const contactGroups = (question: Omit<PickQuestion<TaskRoom>, 'load' | 'name' | 'picture' | 'key'>): PickQuestion<TaskRoom> => ({
  ...question,
  ...groupLook,
  key: 'roomId',
  load: (body, roomName) => getContactList2({ ...body, queryParams: { roomName } }),
})

/** The members of one of these groups. */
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
    const reply = await (several ? getChartRoomMemberList2 : fetchChartRoomMemberList)({ ...body, queryParams: { id, name } })
    return withRows(reply, (member) => ({ ...member, userWxRoomId: id, roomName }))
  },
})

/** Groups that come in one piece, or that the page holds itself. */
export const heldGroups = <Row extends { roomId?: string; roomName?: string; roomAvatar?: string }>(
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

export type PostedRoom = Pick<OrderGroup, 'roomId' | 'roomName' | 'roomAvatar' | 'enabled'>

/** The groups into which the device posts now. Those without an id of WeChat's own can't be told apart, and have no rules. */
export const enabledRooms = (question: Omit<PickQuestion<PostedRoom>, 'load' | 'name' | 'picture' | 'key'>): PickQuestion<PostedRoom> => ({
  ...question,
  ...groupLook,
  key: 'roomId',
  load: async ({ currentPage }, roomName) => {
    if (currentPage !== 1) return listOf<PostedRoom>([])
    const { data } = await getChartRoomList2({ roomName })
    const all: PostedRoom[] = [...(data?.officialRoomList ?? []), ...(data?.customRoomList ?? [])]
    return listOf(all.filter(({ roomId, enabled }) => roomId && Number(enabled) === 1))
  },
})
