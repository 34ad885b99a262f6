import { get, post, query } from '@/common/service/client'
import type { PagePath } from '@/router'
import { type ContactGroup, type GroupMember, isDone } from './groupRequests'

/** A group that a task follows or posts into. */
export type TaskRoom = Pick<ContactGroup, 'roomId' | 'roomName' | 'roomAvatar' | 'roomVersion' | 'roomOwner'> & { id?: number | string }

/** Posts what chosen members write in some groups into others. */
export interface FollowTask {
  id: number | string
  isOn: boolean
  sources: TaskRoom[]
  collectors: GroupMember[]
  targets: TaskRoom[]
}
export type FollowTaskDraft = Omit<FollowTask, 'id' | 'isOn'> & { id?: FollowTask['id'] }

/** There are two kinds of tasks; the user's devices know one of them. */
export interface TaskModel {
  /** How many of each a task may have. */
  most: { sources: number; collectors: number; targets: number }
  /** How many groups may be posted into at once, over all tasks. */
  mostGroups: number
  listPage: PagePath
  editorPage: PagePath
  list(): Promise<FollowTask[]>
  read(id: string): Promise<FollowTask | undefined>
  /** Answers whether it was saved. */
  save(task: FollowTaskDraft): Promise<boolean>
  turn(id: FollowTask['id'], enabled: 0 | 1): Promise<unknown>
  remove(id: FollowTask['id']): Promise<unknown>
}

export const mostTasks = 5
const isOn = (enabled: unknown) => Number(enabled) === 1

/** A task with one source, as the gateway keeps it. */
interface CustomFollowTask {
  id: number
  bindSourceId?: number
  bindSourceRoomId?: string
  bindSourceRoomName?: string
  bindSourceRoomAvatar?: string
  targetRoomList?: TaskRoom[]
  follower?: { userWxRoomId?: string }[]
  enabled?: number
}

/** Without an id: every task. */
const queryCustomChartRoomList = (body: { id?: number | string } = {}) =>
  query<CustomFollowTask[]>('/api/vov/orderGroupConfig/queryCustomChartRoomList', body)

const fromSingle = (task: CustomFollowTask): FollowTask => ({
  id: task.id,
  isOn: isOn(task.enabled),
  sources: [
    {
      id: task.bindSourceId,
      roomId: task.bindSourceRoomId ?? '',
      roomName: task.bindSourceRoomName,
      roomAvatar: task.bindSourceRoomAvatar,
    },
  ],
  collectors: (task.follower ?? []) as GroupMember[],
  targets: task.targetRoomList ?? [],
})

/** One source a task. */
export const singleSource: TaskModel = {
  most: { sources: 1, collectors: 20, targets: 20 },
  mostGroups: 30,
  listPage: '/pages/my/cloud-billing/add-customGroup-edit',
  editorPage: '/pages/my/cloud-billing/add-customGroups',
  list: async () => ((await queryCustomChartRoomList()).data ?? []).map(fromSingle),
  read: async (id) => ((await queryCustomChartRoomList({ id })).data ?? []).map(fromSingle)[0],
  async save({ id, sources: [source], targets, collectors }) {
    const body = {
      id,
      sourceRoomId: source?.roomId ?? '',
      sourceRoomName: source?.roomName ?? '',
      sourceRoomAvatar: source?.roomAvatar ?? '',
      targetRoomList: targets.map(({ roomId, roomName, roomAvatar, roomVersion, roomOwner }) => ({
        roomId,
        roomName,
        roomAvatar,
        roomVersion,
        roomOwner,
      })),
      memberList: collectors.map(({ memberWxId }) => ({ memberWxId })),
    }
    return isDone(
      await post(`/api/vov/orderGroupConfig/${id ? 'updateCustomChartRoom' : 'addCustomChartRoom'}`, body, { isLossTold: true }),
    )
  },
  turn: (id, enabled) => post('/api/vov/orderGroupConfig/updateCustomChartRoomEnabled', { id, enabled }),
  remove: (id) => post('/api/vov/orderGroupConfig/delCustomChartRoom', { id }),
}

/** A task with several sources, as the gateway keeps it. */
interface CustomGroupRelation {
  groupId?: number | string
  enabled?: number
  sourceRoomList?: { id?: number | string; sourceRoomId: string; sourceRoomName?: string; sourceRoomAvatar?: string }[]
  targetRoomList?: {
    targetRoomId: string
    targetRoomName?: string
    targetRoomAvatar?: string
    roomVersion?: TaskRoom['roomVersion']
    roomOwner?: string
  }[]
  sourceRoomCollectorList?: {
    sourceRoomId: string
    sourceRoomName?: string
    sourceRoomCollectorInfoList?: {
      id?: number | string
      /** The id of the source that he belongs to. */
      roomId?: number | string
      collectorWxId: string
      collectorWxNickName?: string
      collectorWxAvatar?: string
    }[]
  }[]
}

/** By which a source and its collectors belong together. */
const sourceIdOf = ({ sourceRoomList, sourceRoomCollectorList }: CustomGroupRelation, sourceRoomId: string) =>
  sourceRoomList?.find((source) => source.sourceRoomId === sourceRoomId)?.id ??
  sourceRoomCollectorList?.find((source) => source.sourceRoomId === sourceRoomId)?.sourceRoomCollectorInfoList?.[0]?.roomId ??
  sourceRoomId

const fromRelation = (task: CustomGroupRelation): FollowTask => ({
  id: task.groupId ?? '',
  isOn: isOn(task.enabled),
  sources: (task.sourceRoomList ?? []).map((source) => ({
    id: sourceIdOf(task, source.sourceRoomId),
    roomId: source.sourceRoomId,
    roomName: source.sourceRoomName,
    roomAvatar: source.sourceRoomAvatar,
  })),
  targets: (task.targetRoomList ?? []).map(({ targetRoomId, targetRoomName, targetRoomAvatar, ...room }) => ({
    ...room,
    roomId: targetRoomId,
    roomName: targetRoomName,
    roomAvatar: targetRoomAvatar,
  })),
  collectors: (task.sourceRoomCollectorList ?? []).flatMap(({ sourceRoomId, sourceRoomName, sourceRoomCollectorInfoList }) =>
    (sourceRoomCollectorInfoList ?? []).map((member) => ({
      id: member.id ?? member.collectorWxId,
      memberWxId: member.collectorWxId,
      memberNickName: member.collectorWxNickName,
      memberAvatar: member.collectorWxAvatar,
      userWxRoomId: sourceIdOf(task, sourceRoomId),
      roomName: sourceRoomName,
    })),
  ),
})

/** The collectors under the group in which each was found. */
export function collectorsBySource({ sources, collectors }: Pick<FollowTaskDraft, 'sources' | 'collectors'>) {
  return sources.flatMap((source) => {
    const own = collectors.filter(({ userWxRoomId }) => String(userWxRoomId) === String(source.id))
    if (!own.length) return []
    return {
      sourceRoomId: source.roomId,
      sourceRoomName: source.roomName ?? '',
      sourceRoomCollectorInfoList: own.map(({ memberWxId, memberNickName, memberAvatar }) => ({
        collectorWxId: memberWxId,
        collectorWxNickName: memberNickName,
        collectorWxAvatar: memberAvatar,
      })),
    }
  })
}

const relationPath = '/api/vov/sourceGroupRelation'

/** Several sources a task. */
export const severalSources: TaskModel = {
  most: { sources: 10, collectors: 40, targets: 20 },
  mostGroups: 100,
  listPage: '/pages/my/cloud-billing/add-customGroup-edit-more',
  editorPage: '/pages/my/cloud-billing/add-customGroups-more',
  list: async () => ((await query<CustomGroupRelation[]>(`${relationPath}/queryCustomGroupRelationList`, {})).data ?? []).map(fromRelation),
  async read(groupId) {
    const { data } = await get<CustomGroupRelation | null>(`${relationPath}/queryCustomGroupRelation`, { groupId })
    return data ? fromRelation(data) : undefined
  },
  async save(task) {
    const body: CustomGroupRelation = {
      groupId: task.id,
      sourceRoomList: task.sources.map(({ roomId, roomName, roomAvatar }) => ({
        sourceRoomId: roomId,
        sourceRoomName: roomName ?? '',
        sourceRoomAvatar: roomAvatar ?? '',
      })),
      targetRoomList: task.targets.map(({ roomId, roomName, roomAvatar, roomVersion, roomOwner }) => ({
        targetRoomId: roomId,
        targetRoomName: roomName,
        targetRoomAvatar: roomAvatar,
        roomVersion,
        roomOwner,
      })),
      sourceRoomCollectorList: collectorsBySource(task),
    }
    return isDone(await post(`${relationPath}/saveCustomGroupRelation`, body, { isLossTold: true }))
  },
  turn: (groupId, enabled) => post(`${relationPath}/updateCustomGroupRelationEnabled`, { groupId, enabled }),
  remove: (groupId) => get(`${relationPath}/deleteCustomGroupRelation`, { groupId }, { isReading: false }),
}

/** What a task still lacks, for a toast. */
export function taskProblem({ sources, collectors, targets }: FollowTaskDraft): string | undefined {
  if (!sources.length) return '请选择源头群！'
  if (!collectors.length) return '请选择采集人！'
  if (!targets.length) return '请选择发单群！'
  if (targets.some(({ roomId }) => sources.some((source) => source.roomId === roomId))) return '发单群和源头群不能是同一个！'
}

const distinct = <Row>(rows: readonly Row[], keyOf: (row: Row) => unknown): Row[] =>
  rows.filter((row, place) => rows.findIndex((other) => keyOf(other) === keyOf(row)) === place)

/** Groups are added to those that are there, so that only the cross beside one takes it away. */
export const withRooms = (held: readonly TaskRoom[], picked: readonly TaskRoom[], most = Number.POSITIVE_INFINITY): TaskRoom[] =>
  distinct([...held, ...picked], ({ roomId }) => roomId).slice(0, most)
