import type { JumpAction } from '@/base/jumpAction'
import { jumpByType } from '@/common/jumps/jumpByType'
import { useTapAction } from '@/common/taps/tapAction'
import { clearNotifications, getPushClientId, onPushTap, setBadge } from '@/platform/push'
import { afterNavigation, nav } from '@/router'
import { loginPages } from '@/router/pageLists'
import { useUserStore } from '@/store/modules/user'
import { inBackground } from './inBackground'

/** Gets the id by which the push service reaches this phone. It's sent to the gateway with each login. */
export const initPushClientId = (): void =>
  inBackground('获取推送标识', async () => {
    const cid = await getPushClientId()
    useUserStore().setUserCid(cid)
  })

/** Opens what the push leads to, or the message centre if it doesn't say. */
async function openPush(payload: unknown): Promise<void> {
  if (Object.hasOwn(Object(payload), 'type')) await jumpByType(payload as JumpAction)
  else await nav.pushOnce('/pages/my/msg/index')
}

export function followPushes(): void {
  // This ignores repeated calls, because push services report some taps twice.
  const { start } = useTapAction(openPush)
  onPushTap(({ data }) => inBackground('推送跳转', () => start(data.payload)))
  // The id may not have been available at the start.
  afterNavigation(({ url }) => {
    if (loginPages.includes(url) && !useUserStore().cid) initPushClientId()
  })
}

export function clearPushes(): void {
  inBackground('清除通知', clearNotifications)
  inBackground('清除角标', () => setBadge(0))
}
