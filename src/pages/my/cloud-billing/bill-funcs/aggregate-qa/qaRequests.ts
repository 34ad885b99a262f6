import { post, query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'
import { paths } from '@/common/service/paths'
import { useCloudBillStore } from '@/store/modules/cloudBill'

type Id = number | string

/** The settings for questions, as the gateway stores them. */
export interface QaServerConfig {
  id: Id
  enabled?: number
  robotRemark?: string
  monitorKeyword?: string
  /** Codes or names, separated by ",". */
  monitorMsgTypes?: string
  /** 0: only messages that mention the robot, 1: all messages. */
  monitorScope?: number
  replyAtQuestionerEnabled?: number
  answerRoomId?: string
  answerRoomName?: string
  answerRoomAvatar?: string
  roomAvatar?: string
}

export const qaConfigGet = (body: { bindId: Id }) => query<QaServerConfig | null>('/api/vov/qa/config/get', body)

export interface QaMonitorRoom {
  id: Id
  roomId: string
  roomName?: string
  enabled?: number
}

export const qaMonitorRoomList = (body: { configId: Id }) =>
  query<QaMonitorRoom[]>('/api/vov/qa/monitorRoom/list', body)

export const qaMonitorRoomAdd = (body: { bindId: Id; roomId: string; roomName: string; configId?: Id }) =>
  post('/api/vov/qa/monitorRoom/add', body)

export const qaBlacklistAdd = (body: { bindId: Id; memberWxId: string; memberNickName: string }) =>
  post('/api/vov/qa/blacklist/add', body)

/** Removes one entry of the blacklist. */
export const qaBlacklistDelete = (body: { bindId: Id; id: Id }) => post(paths.qaBlacklistDelete, body)

/** `syncEnabled` is 1 if the account's other devices share the blacklist. */
export const qaBlacklistSyncConfigGet = (body: { bindId: Id }) =>
  query<{ syncEnabled?: number }>(paths.qaBlacklistSyncConfigGet, body)

/** The id that the settings of the current device are stored under. Empty if there is none. */
export async function getQaBindId(): Promise<Id> {
  const store = useCloudBillStore()
  const { bindId, id } = store.device ?? (await store.loadDevice())
  return bindId ?? id ?? ''
}

/** The settings that are saved together. The others have requests of their own. */
export interface QaConfigUpdate
  extends Required<
    Pick<QaServerConfig, 'enabled' | 'robotRemark' | 'monitorMsgTypes' | 'monitorScope' | 'replyAtQuestionerEnabled'>
  > {
  configId: Id | null
  /** If it is missing, the stored keywords stay. */
  monitorKeyword?: string
}
export const qaConfigUpdate = (body: QaConfigUpdate) => post('/api/vov/qa/config/update', body)
export const qaConfigUpdateEnabled = (body: { bindId: Id; enabled: 0 | 1; configId?: Id }) =>
  post('/api/vov/qa/config/updateEnabled', body)
export const qaConfigUnbindAnswerRoom = (body: { configId: Id }) => post('/api/vov/qa/config/unbindAnswerRoom', body)

/** A group of the device that can be monitored, or whose members can be added to the blacklist. */
export interface QaRoom {
  roomId?: string
  /** Used instead of `roomId` if that is missing. */
  id?: string
  roomName?: string
  roomAvatar?: string
}
export const qaMonitorRoomCandidateList = (body: { bindId: Id }) =>
  query<QaRoom[]>('/api/vov/qa/monitorRoom/candidateList', body)
export const qaMonitorRoomDelete = (body: { configId: Id; id: Id }) => post('/api/vov/qa/monitorRoom/delete', body)
export const qaMonitorRoomUpdateEnabled = (body: { configId: Id; id: Id; enabled: 0 | 1 }) =>
  post('/api/vov/qa/monitorRoom/updateEnabled', body)

export const qaBlacklistSyncConfigUpdate = (body: { bindId: Id; syncEnabled: 0 | 1 }) =>
  post('/api/vov/qa/blacklist/syncConfig/update', body)
export const qaBlacklistRoomList = (body: { bindId: Id }) => query<QaRoom[]>('/api/vov/qa/blacklist/roomList', body)

export interface QaRoomMember {
  memberWxId: string
  memberNickName?: string
  memberAvatar?: string
  isBlacklisted?: boolean | number
}
export const qaBlacklistRoomMemberList = (body: { bindId: Id; roomId: string }) =>
  query<QaRoomMember[]>('/api/vov/qa/blacklist/roomMemberList', body)

export interface QaBlacklistEntry {
  id: Id
  memberWxId: string
  memberNickName?: string
  memberAvatar?: string
}
/** `queryParams` has `bindId`. */
export const qaBlacklistList = (body: ListRequest) =>
  query<ListReply<QaBlacklistEntry> | QaBlacklistEntry[]>('/api/vov/qa/blacklist/list', body)
