import { jumpByType } from '@/common/jumps/jumpByType'
import { openVipshop } from '@/common/jumps/vipshop'
import { nav } from '@/router'
import { categories, type UserMessage } from './messages'

export async function runMessageJump(target: UserMessage['contentMap']): Promise<void> {
  if (!target) return
  await (target.name === '唯品会' ? openVipshop() : jumpByType(target))
}

/** Opens what a message in a list leads to. */
export async function openMessageTarget({ id, contentMap }: UserMessage, messageType?: number): Promise<void> {
  const route = contentMap?.data?.route
  // An offer with a route opens that route, even if its jump has another type.
  if (messageType === categories.offers && route) await jumpByType({ type: 0, data: { route } })
  else if (messageType === categories.notices) await nav.push('/pages/my/msg/detail', { id })
  else await runMessageJump(contentMap)
}
