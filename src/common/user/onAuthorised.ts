import { type MaybeRefOrGetter, toValue, watch } from 'vue'
import type { AllianceType } from '@/base/platforms'
import { nav, onShow, usePage } from '@/router'
import { useUserStore } from '@/store/modules/user'

/**
 * Calls `callback` when the user has authorised a platform and returns to this page: `onAuthorised('PDD', open)`.
 * It isn't called if they had done so before. For that case, add
 * `if (useUserStore().hasAuthorised('PDD')) open()`. If the platform isn't known yet, pass a function. `callback`
 * is then also called once it returns a platform that is already authorised.
 */
export function onAuthorised(platform: MaybeRefOrGetter<AllianceType | undefined>, callback: () => unknown): void {
  const page = usePage()
  const user = useUserStore()
  const isAuthorised = () => {
    const wanted = toValue(platform)
    return wanted !== undefined && user.hasAuthorised(wanted)
  }
  let wasAuthorised = isAuthorised()

  function check(): void {
    if (nav.topKey() !== page.key) return
    const isNew = isAuthorised() && !wasAuthorised
    wasAuthorised = isAuthorised()
    if (isNew) void callback()
  }
  watch(isAuthorised, check)
  onShow(check)
}
