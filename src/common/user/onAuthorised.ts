import { type MaybeRefOrGetter, toValue, watch } from 'vue'
import { lacksAuth } from '@/base/platformAuth'
import type { AllianceType } from '@/base/platforms'
import { nav, onShow, usePage } from '@/router'
import { useUserStore } from '@/store/modules/user'

/**
 * Goes on once the user has authorised a platform and sees this page again: `onAuthorised('PDD', open)`. Who had done so before asks
 * for nothing here: `if (useUserStore().isAuth('PDD')) open()` begins at once, or opens the page that asks him. Where the platform isn't
 * known yet, hand over a function: it then also goes on as soon as that is told, if he has.
 */
export function onAuthorised(platform: MaybeRefOrGetter<AllianceType | undefined>, goOn: () => unknown): void {
  const page = usePage()
  const user = useUserStore()
  const isAuthorised = () => {
    const wanted = toValue(platform)
    return wanted !== undefined && user.hasProfile && !lacksAuth(user.userInfo, wanted)
  }
  let was = isAuthorised()

  function look(): void {
    if (nav.topKey() !== page.key) return
    const isNew = isAuthorised() && !was
    was = isAuthorised()
    if (isNew) void goOn()
  }
  watch(isAuthorised, look)
  onShow(look)
}
