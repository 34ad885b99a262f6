import type { JumpAction } from '@/base/jumpAction'
import { post, query } from '@/common/service/client'

export interface UserMessage {
  id?: number | string
  name?: string | null
  content?: string | null
  createTime?: string | null
  /** The picture above the text. */
  imageUrl?: string | null
  /** The picture before the title. */
  avatar?: string
  /** A JSON text. In messages about a price drop it contains the route of the goods page. */
  functionContent?: string | null
  /** Where a tap leads. */
  contentMap?: JumpAction | null
}
/** The messages of one day. */
export interface MessageGroup {
  date: string
  list: UserMessage[]
}

export const categories = {
  offers: 0,
  notices: 5,
} as const

/** The text that a category shows while it has no messages. The index is the number of the category. */
export const categoryHints = [
  'vu福利，最新活动不错过',
  '违规消息点击此处查看',
  '每来一个新粉丝都会在这里通知哦',
  '收益到账通知集合',
  '活动奖励到账通知',
  '官方通告看这里',
]

interface MessageRequest {
  currentPage?: number
  pageSize?: number
  queryParams?: { messageType?: string }
}
interface MessageReply {
  /** The messages by day. */
  resultList?: Record<string, UserMessage[] | null> | null
  totalCount?: number
}
export const queryUserMessages = (body: MessageRequest) =>
  query<MessageReply | null>('/api/msg/queryUserMessages', body)
export const getUserMessage = (id: string) => query<UserMessage | null>('/api/msg/getUserMessage', { id })
/** Marks all messages of a category as read. */
export const updateUserMessages = (messageType: number) =>
  post('/api/msg/updateUserMessages', { messageType }, { isQuiet: true })

/**
 * Groups the messages of a response by day, in its order. A message that arrives between two pages pushes the
 * last one of the first page onto the second. `known` contains the IDs of the messages that are already listed,
 * so that they aren't repeated.
 */
export function groupsOf(days: MessageReply['resultList'], known = new Set<UserMessage['id']>()): MessageGroup[] {
  function isNew({ id }: UserMessage): boolean {
    if (id === undefined) return true
    if (known.has(id)) return false
    known.add(id)
    return true
  }
  return Object.entries(days ?? {})
    .map(([date, list]) => ({ date, list: (list ?? []).filter(isNew) }))
    .filter(({ list }) => list.length)
}

interface PriceDrop {
  /** The picture of the goods. */
  extra?: string
  price?: string | number
}
/** Returns the details of a message about a price drop, or undefined for any other message. */
export function priceDropOf({ functionContent }: UserMessage): PriceDrop | undefined {
  if (!functionContent?.includes('/pages/goods/detail')) return
  try {
    return Object(JSON.parse(functionContent))
  } catch {
    return {}
  }
}
