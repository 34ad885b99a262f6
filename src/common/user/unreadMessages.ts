import { type MessageCategory, queryUserTypeMessages } from '@/common/service/messages'

export const unreadOf = (categories: readonly MessageCategory[]): number =>
  categories.reduce((sum, { unreadCount }) => sum + (Number(unreadCount) || 0), 0)

/** The number of unread messages in all categories. Shows no toast if it fails, because pages call it each time they show. */
export const countUnreadMessages = async (): Promise<number> => unreadOf((await queryUserTypeMessages({ isQuiet: true })).data ?? [])
