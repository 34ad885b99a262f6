import { get } from './client'

/** A category of messages. */
export interface MessageCategory {
  category: number
  categoryName?: string | null
  /** The text of the newest message; `createTime` is its time. */
  content?: string | null
  createTime?: string | null
  unreadCount?: number | null
}

export const queryUserTypeMessages = ({ isQuiet = false } = {}) =>
  get<MessageCategory[] | null>('/api/msg/queryUserTypeMessages', undefined, { isQuiet })
