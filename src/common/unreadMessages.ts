import { queryUserTypeMessages } from './service/messages'

/** How many messages the user hasn't read, of all kinds. */
export async function countUnreadMessages(): Promise<number> {
  const { data } = await queryUserTypeMessages()
  return (data ?? []).reduce((sum, { unreadCount }) => sum + (Number(unreadCount) || 0), 0)
}
