import { qaRequest } from '@/common/service/cloudQa'
import type { ListAnswer, ListRequest } from '@/common/service/lists'
import { useCloudBillStore } from '@/store/modules/cloudBill'
import type { savedFields } from './qaConfig'

type Id = number | string

/** The device that the settings belong to; empty where there is none. */
export async function getQaBindId(): Promise<Id> {
  const store = useCloudBillStore()
  const { bindId, id } = store.device ?? (await store.loadDevice())
  return bindId ?? id ?? ''
}

export const qaConfigUpdate = (body: ReturnType<typeof savedFields>) => qaRequest('/api/vov/qa/config/update', body)
export const qaConfigUpdateEnabled = (body: { bindId: Id; enabled: 0 | 1; configId?: Id }) =>
  qaRequest('/api/vov/qa/config/updateEnabled', body)
export const qaConfigUnbindAnswerRoom = (body: { configId: Id }) => qaRequest('/api/vov/qa/config/unbindAnswerRoom', body)

/** A group of the device that can be watched, or whose members can be ignored. */
export interface QaRoom {
  roomId: string
  roomName?: string
  roomAvatar?: string
}
export const qaMonitorRoomCandidateList = (body: { bindId: Id }) => qaRequest<QaRoom[]>('/api/vov/qa/monitorRoom/candidateList', body)
export const qaMonitorRoomDelete = (body: { configId: Id; id: Id }) => qaRequest('/api/vov/qa/monitorRoom/delete', body)
export const qaMonitorRoomUpdateEnabled = (body: { configId: Id; id: Id; enabled: 0 | 1 }) =>
  qaRequest('/api/vov/qa/monitorRoom/updateEnabled', body)

export const qaBlacklistSyncConfigUpdate = (body: { bindId: Id; syncEnabled: 0 | 1 }) =>
  qaRequest('/api/vov/qa/blacklist/syncConfig/update', body)
export const qaBlacklistRoomList = (body: { bindId: Id }) => qaRequest<(QaRoom & { id?: string })[]>('/api/vov/qa/blacklist/roomList', body)

export interface QaRoomMember {
  memberWxId: string
  memberNickName?: string
  memberAvatar?: string
  isBlacklisted?: boolean | number
}
export const qaBlacklistRoomMemberList = (body: { bindId: Id; roomId: string }) =>
  qaRequest<QaRoomMember[]>('/api/vov/qa/blacklist/roomMemberList', body)

export interface QaBlacklistEntry {
  id: Id
  memberWxId: string
  memberNickName?: string
  memberAvatar?: string
}
/** queryParams: bindId. */
export const qaBlacklistList = (body: ListRequest) =>
  qaRequest<ListAnswer<QaBlacklistEntry> | QaBlacklistEntry[]>('/api/vov/qa/blacklist/list', body)
