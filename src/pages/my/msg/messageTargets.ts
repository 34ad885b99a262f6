import { jumpByType } from '@/common/jumps/jumpByType'
import { openVipshop } from '@/common/jumps/vipshop'
import { nav } from '@/router'
import { categories, type UserMessage } from './messages'

export async function runMessageJump(target: UserMessage['contentMap']): Promise<void> {
  if (!target) return
  await (target.name === '唯品会' ? openVipshop() : jumpByType(target))
}

/** Where a tap on a message of a list leads. */
export async function openMessageTarget({ id, contentMap }: UserMessage, messageType?: number): Promise<void> {
  const route = contentMap?.data?.route
  // An offer's page counts, whatever else its jump says.
  if (messageType === categories.offers && route) await jumpByType({ type: 0, data: { route } })
  else if (messageType === categories.notices) await nav.push('/pages/my/msg/detail', { id })
  else await runMessageJump(contentMap)
}
