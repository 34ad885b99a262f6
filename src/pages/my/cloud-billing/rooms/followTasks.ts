import { get, post, query } from '@/common/service/client'
import { isOn } from '@/common/settings/remoteSetting'
import type { PagePath } from '@/router'
import { type ContactGroup, type GroupMember, isDone } from './groupRequests'

/** A source or target group of a follow task. */
export type TaskRoom = Pick<ContactGroup, 'roomId' | 'roomName' | 'roomAvatar' | 'roomVersion' | 'roomOwner'> & {
  id?: number | string
}

/** A follow task reposts what the selected members (`collectors`) write in the source groups to the target groups. */
export interface FollowTask {
  id: number | string
  isOn: boolean
  sources: TaskRoom[]
  collectors: GroupMember[]
  targets: TaskRoom[]
}
export type FollowTaskDraft = Omit<FollowTask, 'id' | 'isOn'> & { id?: FollowTask['id'] }

/**
 * What differs between the two kinds of follow tasks. The user's devices support one of them: see `hasSeveralSources`.
 */
export interface TaskModel {
  /** The limits of a single task. */
  limits: { sources: number; collectors: number; targets: number }
  /**
   * The maximum number of groups in which posting is enabled, including those that get the posts of an official group.
   */
  maxGroups: number
  listPage: PagePath
  editorPage: PagePath
  list(): Promise<FollowTask[]>
  read(id: string): Promise<FollowTask | undefined>
  /** Resolves with whether the task was saved. */
  save(task: FollowTaskDraft): Promise<boolean>
  setEnabled(id: FollowTask['id'], enabled: 0 | 1): Promise<unknown>
  remove(id: FollowTask['id']): Promise<unknown>
}

export const maxTasks = 5

/** The gateway's record of a task with one source group. */
interface CustomFollowTask {
  id: number
  bindSourceId?: number
  bindSourceRoomId?: string
  bindSourceRoomName?: string
  bindSourceRoomAvatar?: string
  targetRoomList?: TaskRoom[]
  follower?: GroupMember[]
  enabled?: number
}

/** Loads all tasks if there is no `id`. */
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
  collectors: task.follower ?? [],
  targets: task.targetRoomList ?? [],
})

/** Tasks with one source group. */
export const singleSource: TaskModel = {
  limits: { sources: 1, collectors: 20, targets: 20 },
  maxGroups: 30,
  listPage: '/pages/my/cloud-billing/add-customGroup-edit',
  editorPage: '/pages/my/cloud-billing/add-customGroups',
  list: async () => ((await queryCustomChartRoomList()).data ?? []).map(fromSingle),
  async read(id) {
    const task = (await queryCustomChartRoomList({ id })).data?.[0]
    return task && fromSingle(task)
  },
  async save({ id, sources, targets, collectors }) {
    const source = sources[0]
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
    const action = id ? 'updateCustomChartRoom' : 'addCustomChartRoom'
    return isDone(await post(`/api/vov/orderGroupConfig/${action}`, body, { handlesNetworkError: true }))
  },
  setEnabled: (id, enabled) => post('/api/vov/orderGroupConfig/updateCustomChartRoomEnabled', { id, enabled }),
  remove: (id) => post('/api/vov/orderGroupConfig/delCustomChartRoom', { id }),
}

/** The gateway's record of a task with several source groups. */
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
      /** The id of the source group that the member belongs to. */
      roomId?: number | string
      collectorWxId: string
      collectorWxNickName?: string
      collectorWxAvatar?: string
    }[]
  }[]
}

/** The id that links a source group and its collectors. */
const sourceIdOf = ({ sourceRoomList, sourceRoomCollectorList }: CustomGroupRelation, sourceRoomId: string) =>
  sourceRoomList?.find((source) => source.sourceRoomId === sourceRoomId)?.id ??
  sourceRoomCollectorList?.find((source) => source.sourceRoomId === sourceRoomId)?.sourceRoomCollectorInfoList?.[0]
    ?.roomId ??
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
  collectors: (task.sourceRoomCollectorList ?? []).flatMap(
    ({ sourceRoomId, sourceRoomName, sourceRoomCollectorInfoList }) =>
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

/** The collectors, grouped by the source group in which they were found. */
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

/** Tasks with several source groups. */
export const severalSources: TaskModel = {
  limits: { sources: 10, collectors: 40, targets: 20 },
  maxGroups: 100,
  listPage: '/pages/my/cloud-billing/add-customGroup-edit-more',
  editorPage: '/pages/my/cloud-billing/add-customGroups-more',
  list: async () =>
    ((await query<CustomGroupRelation[]>(`${relationPath}/queryCustomGroupRelationList`, {})).data ?? []).map(
      fromRelation,
    ),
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
    return isDone(await post(`${relationPath}/saveCustomGroupRelation`, body, { handlesNetworkError: true }))
  },
  setEnabled: (groupId, enabled) => post(`${relationPath}/updateCustomGroupRelationEnabled`, { groupId, enabled }),
  remove: (groupId) => get(`${relationPath}/deleteCustomGroupRelation`, { groupId }, { isReading: false }),
}

/** The toast for a task that is incomplete or invalid. Undefined if it can be saved. */
export function taskProblem({ sources, collectors, targets }: FollowTaskDraft): string | undefined {
  if (!sources.length) return '请选择源头群！'
  if (!collectors.length) return '请选择采集人！'
  if (!targets.length) return '请选择发单群！'
  if (targets.some(({ roomId }) => sources.some((source) => source.roomId === roomId)))
    return '发单群和源头群不能是同一个！'
}

const distinct = <Row>(rows: readonly Row[], keyOf: (row: Row) => unknown): Row[] =>
  rows.filter((row, index) => rows.findIndex((other) => keyOf(other) === keyOf(row)) === index)

/**
 * Adds the picked groups to the existing ones. Unticking a group in the picker doesn't remove it:
 * only its remove button does.
 */
export const withRooms = (
  existing: readonly TaskRoom[],
  picked: readonly TaskRoom[],
  max = Number.POSITIVE_INFINITY,
): TaskRoom[] => distinct([...existing, ...picked], ({ roomId }) => roomId).slice(0, max)
