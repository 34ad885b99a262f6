import { post } from './client'
import { paths } from './paths'

type Id = number | string

/** Further requests of the Q&A pages go through this too. */
export const qaRequest = <Data>(path: `/api/vov/qa/${string}`, body: object = {}) => post<Data>(path, body)

/** Which groups are watched, and the group that gets their questions. */
export interface QaServerConfig {
  id: Id
  enabled?: number
  robotRemark?: string
  monitorKeyword?: string
  /** Codes or names, joined by ",". */
  monitorMsgTypes?: string
  /** 0: only messages to the robot; 1: all. */
  monitorScope?: number
  replyAtQuestionerEnabled?: number
  answerRoomId?: string
  answerRoomName?: string
  answerRoomAvatar?: string
  roomAvatar?: string
}

export const qaConfigGet = (body: { bindId: Id }) => qaRequest<QaServerConfig | null>('/api/vov/qa/config/get', body)

export interface QaMonitorRoom {
  id: Id
  roomId: string
  roomName?: string
  enabled?: number
}

export const qaMonitorRoomList = (body: { configId: Id }) => qaRequest<QaMonitorRoom[]>('/api/vov/qa/monitorRoom/list', body)

export const qaMonitorRoomAdd = (body: { bindId: Id; roomId: string; roomName: string; configId?: Id }) =>
  qaRequest('/api/vov/qa/monitorRoom/add', body)

export const qaBlacklistAdd = (body: { bindId: Id; memberWxId: string; memberNickName: string }) =>
  qaRequest('/api/vov/qa/blacklist/add', body)

/** Removes one entry of the blacklist. */
export const qaBlacklistDelete = (body: { bindId: Id; id: Id }) => qaRequest(paths.qaBlacklistDelete, body)

/** 1: the account's other devices share the blacklist. */
export const qaBlacklistSyncConfigGet = (body: { bindId: Id }) => qaRequest<{ syncEnabled?: number }>(paths.qaBlacklistSyncConfigGet, body)
