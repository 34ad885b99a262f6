import { watch } from 'vue'
import { bus } from '@/base/bus'
import { usageTracker } from '@/common/tracking/usageTracker'
import { useUserStore } from '@/store/modules/user'

/**
 * Tracks the time of use from login to logout. For a user who is still signed in at the start of
 * the app, it begins there.
 */
export function followUsage(): void {
  bus.on('session:ending', () => usageTracker.onLogout())
  watch(
    () => useUserStore().hasProfile,
    (hasProfile) => {
      if (hasProfile) usageTracker.onLogin()
    },
    { immediate: true },
  )
}
