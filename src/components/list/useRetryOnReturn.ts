import { nextTick, onScopeDispose, watch } from 'vue'
import { onShow, usePage, useScrollArea } from '@/router'
import { useAppStore } from '@/store/modules/app'
import { useUserStore } from '@/store/modules/user'

/**
 * Calls `load` again after a failure when the network is back, or when the user returns to the page: they may have
 * signed in or found a network meanwhile. Inside `TabPages`, it also does so when the user selects the tab again.
 */
export function useRetryOnReturn(hasFailed: () => boolean, load: () => unknown): void {
  const page = usePage()
  const area = useScrollArea()
  if (area !== page) {
    const stopListening = area.events.show.add(() => {
      if (hasFailed()) load()
    })
    onScopeDispose(stopListening)
  }
  onShow(async () => {
    // Many pages reload by themselves when they show. After the next tick, `hasFailed` is false on these.
    await nextTick()
    // For a signed-out user, the same request could only open the login page again, in an endless loop.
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
