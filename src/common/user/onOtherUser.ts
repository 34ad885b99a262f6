import { watch } from 'vue'
import { onShow, usePage } from '@/router'
import { useUserStore } from '@/store/modules/user'

/** The user's id. Empty for a guest, and undefined after a login until the profile has loaded. */
function currentUser(): string | undefined {
  const { isLogin, getUserId } = useUserStore()
  return isLogin ? getUserId : ''
}

/**
 * For pages that stay open when the user signs in or out, such as the tabs, and that show data of the user, such as
 * earnings. Calls `reload` when the page is shown to another user than before. `reload` must remove all data of the
 * previous user. It isn't called if the same user signs in again after their session has expired.
 */
export function onOtherUser(reload: () => unknown): void {
  const page = usePage()
  let shownTo = currentUser()
  function check(): void {
    const user = currentUser()
    if (!page.shown || user === undefined || user === shownTo) return
    const isOther = shownTo !== undefined
    shownTo = user
    if (isOther) void reload()
  }
  onShow(check)
  watch(
    () => useUserStore().hasProfile,
    (hasProfile) => {
      if (hasProfile) check()
    },
  )
}
