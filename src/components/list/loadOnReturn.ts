import { nextTick } from 'vue'
import { onShow } from '@/router'
import { useUserStore } from '@/store/modules/user'

/** Tries again what couldn't be loaded when the user comes back to the page: he may have signed in, or found a network. */
export function loadOnReturn(hasFailed: () => boolean, load: () => unknown): void {
  onShow(async () => {
    // Many pages load anew themselves by now.
    await nextTick()
    // Without a user the same question could only lead to the login page again, and so in a circle.
    if (hasFailed() && useUserStore().isLogin) load()
  })
}
