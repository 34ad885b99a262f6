import { type MessageCategory, queryUserTypeMessages } from '@/common/service/messages'

export const unreadOf = (categories: readonly MessageCategory[]): number =>
  categories.reduce((sum, { unreadCount }) => sum + (Number(unreadCount) || 0), 0)

/** How many messages the user hasn't read, of all kinds. */
export const countUnreadMessages = async (): Promise<number> => unreadOf((await queryUserTypeMessages()).data ?? [])
