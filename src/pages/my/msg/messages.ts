import type { JumpAction } from '@/base/jumpAction'
import { post, query } from '@/common/service/client'

export interface UserMessage {
  id?: number | string
  name?: string | null
  content?: string | null
  createTime?: string | null
  /** Above the text. */
  imageUrl?: string | null
  /** In front of the title. */
  avatar?: string
  /** JSON text; that of goods whose price has fallen names the goods page. */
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

/** The kinds by their number: what a row says as long as there is no message. */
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
interface MessageAnswer {
  /** By day. */
  resultList?: Record<string, UserMessage[] | null> | null
  totalCount?: number
}
export const queryUserMessages = (body: MessageRequest) => query<MessageAnswer | null>('/api/msg/queryUserMessages', body)
export const getUserMessage = (id: string) => query<UserMessage | null>('/api/msg/getUserMessage', { id })
/** Marks all messages of one kind as read. */
export const updateUserMessages = (messageType: number) => post('/api/msg/updateUserMessages', { messageType }, { isQuiet: true })

/**
 * The days of an answer, in its order. A message that has come since the page before pushes the last one of that onto this page:
 * `known` holds what is listed already.
 */
export function groupsOf(days: MessageAnswer['resultList'], known = new Set<UserMessage['id']>()): MessageGroup[] {
  const isNew = ({ id }: UserMessage) => id === undefined || (!known.has(id) && known.add(id))
  return Object.entries(days ?? {})
    .map(([date, list]) => ({ date, list: (list ?? []).filter(isNew) }))
    .filter(({ list }) => list.length)
}

interface PriceDrop {
  /** The goods' picture. */
  extra?: string
  price?: string | number
}
/** What a message tells of goods whose price has fallen; nothing for any other message. */
export function priceDropOf({ functionContent }: UserMessage): PriceDrop | undefined {
  if (!functionContent?.includes('/pages/goods/detail')) return
  try {
    return Object(JSON.parse(functionContent))
  } catch {
    return {}
  }
}
