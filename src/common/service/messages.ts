import { get } from './client'

/** A record for each kind of message. */
export const queryUserTypeMessages = () => get<{ unreadCount?: number }[] | null>('/api/msg/queryUserTypeMessages')
