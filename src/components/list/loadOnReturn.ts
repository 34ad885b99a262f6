import { nextTick, onScopeDispose, watch } from 'vue'
import { onShow, usePage, useScrollArea } from '@/router'
import { useAppStore } from '@/store/modules/app'
import { useUserStore } from '@/store/modules/user'

/**
 * Tries again what couldn't be loaded when the network returns, or the user to the page: he may have signed in, or found a network.
 * On a page of `TabPages` also when its tab is chosen again.
 */
export function loadOnReturn(hasFailed: () => boolean, load: () => unknown): void {
  const page = usePage()
  const area = useScrollArea()
  if (area !== page) onScopeDispose(area.events.show.add(() => void (hasFailed() && load())))
  onShow(async () => {
    // Many pages load anew themselves by now.
    await nextTick()
    // Without a user the same question could only lead to the login page again, and so in a circle.
    if (hasFailed() && useUserStore().isLogin) load()
  })
  watch(
    () => useAppStore().networkChange,
    async (isBack) => {
      await nextTick()
      if (isBack && page.shown && hasFailed()) load()
    },
  )
}
