import { get } from './client'

/** One kind of message. */
export interface MessageCategory {
  category: number
  categoryName?: string | null
  /** Of the newest message. */
  content?: string | null
  createTime?: string | null
  unreadCount?: number | null
}

export const queryUserTypeMessages = ({ isQuiet = false } = {}) =>
  get<MessageCategory[] | null>('/api/msg/queryUserTypeMessages', undefined, { isQuiet })
