import { type MaybeRefOrGetter, toValue, watch } from 'vue'
import { lacksAuth } from '@/base/platformAuth'
import type { AllianceType } from '@/base/platforms'
import { nav, onShow, usePage } from '@/router'
import { useUserStore } from '@/store/modules/user'

/**
 * Calls `callback` when the user has authorised a platform and returns to this page: `onAuthorised('PDD', open)`. It isn't called if they
 * had done so before. For that case, add `if (useUserStore().isAuth('PDD')) open()`, which otherwise opens the authorisation page. If the
 * platform isn't known yet, pass a function. `callback` is then also called once it returns a platform that is already authorised.
 */
export function onAuthorised(platform: MaybeRefOrGetter<AllianceType | undefined>, callback: () => unknown): void {
  const page = usePage()
  const user = useUserStore()
  const isAuthorised = () => {
    const wanted = toValue(platform)
    return wanted !== undefined && user.hasProfile && !lacksAuth(user.userInfo, wanted)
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
