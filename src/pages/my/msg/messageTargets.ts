import { jumpTypes } from '@/base/jumpAction'
import { jumpByType } from '@/common/jumps/jumpByType'
import { openTarget } from '@/common/jumps/openIcon'
import { nav } from '@/router'
import { categories, type UserMessage } from './messages'

export async function runMessageJump(target: UserMessage['contentMap']): Promise<void> {
  if (target) await openTarget(target)
}

/** Opens what a message in a list leads to. */
export async function openMessageTarget({ id, contentMap }: UserMessage, messageType?: number): Promise<void> {
  const route = contentMap?.data?.route
  // An offer with a route opens that route, even if its jump has another type.
  if (messageType === categories.offers && route) await jumpByType({ type: jumpTypes.route, data: { route } })
  else if (messageType === categories.notices) await nav.push('/pages/my/msg/detail', { id })
  else await runMessageJump(contentMap)
}
