import { watch } from 'vue'
import { onShow, usePage } from '@/router'
import { useUserStore } from '@/store/modules/user'

/** Empty for a guest; nothing while it isn't known whose the new token is. */
function currentUser(): string | undefined {
  const { isLogin, getUserId } = useUserStore()
  return isLogin ? getUserId : ''
}

/**
 * For pages that outlive a login or a sign-out, as the tabs do, and show what the gateway works out for each user, such as earnings:
 * `loadAnew` is called once the page shows to somebody else than before, and lets nothing of the former one stay. Whoever signs in again
 * after his session has expired is the same.
 */
export function onOtherUser(loadAnew: () => unknown): void {
  const page = usePage()
  let shownTo = currentUser()
  function look(): void {
    const user = currentUser()
    if (!page.shown || user === undefined || user === shownTo) return
    const isOther = shownTo !== undefined
    shownTo = user
    if (isOther) void loadAnew()
  }
  onShow(look)
  watch(
    () => useUserStore().hasProfile,
    (isKnown) => isKnown && look(),
  )
}
