import { type MessageCategory, queryUserTypeMessages } from '@/common/service/messages'

export const unreadOf = (categories: readonly MessageCategory[]): number =>
  categories.reduce((sum, { unreadCount }) => sum + (Number(unreadCount) || 0), 0)

/** How many messages the user hasn't read, of all kinds. Pages look at each show, on a bad network too: he hears of no failure. */
export const countUnreadMessages = async (): Promise<number> => unreadOf((await queryUserTypeMessages({ isQuiet: true })).data ?? [])
