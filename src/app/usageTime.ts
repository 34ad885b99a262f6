import { watch } from 'vue'
import { bus } from '@/base/bus'
import { isPrivacyAgreed } from '@/base/privacy'
import { usageTracker } from '@/common/tracking/usageTracker'
import { useUserStore } from '@/store/modules/user'

/** The time of use is counted from login to logout, also of a login that was stored. */
export function followUsage(): void {
  bus.on('session:ending', () => usageTracker.onLogout())
  watch(
    () => useUserStore().hasProfile,
    (hasProfile) => {
      if (hasProfile && isPrivacyAgreed()) usageTracker.onLogin()
    },
    { immediate: true },
  )
}
