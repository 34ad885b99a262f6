import type { JumpAction } from '@/base/jumpAction'
import { jumpByType } from '@/common/jumps/jumpByType'
import { clearNotifications, getPushClientId, onPushMessage, setBadge } from '@/platform/push'
import { pushOnce } from '@/router/pushOnce'
import { useUserStore } from '@/store/modules/user'
import { inBackground } from './inBackground'

/** The gateway gets it with a login, to reach this phone. */
export const initPushClientId = (): void =>
  inBackground(
    '获取推送标识',
    getPushClientId().then((cid) => useUserStore().setUserCid(cid)),
  )

/** A message that doesn't say where it leads is read in the message centre. */
function openPush(payload: unknown): void {
  if (Object.hasOwn(Object(payload), 'type')) inBackground('推送跳转', jumpByType(payload as JumpAction))
  else void pushOnce('/pages/my/msg/index')
}

export const followPushes = (): void => {
  onPushMessage(({ data }) => openPush(data.payload))
}

export function clearPushes(): void {
  inBackground('清除通知', clearNotifications())
  inBackground('清除角标', setBadge(0))
}
