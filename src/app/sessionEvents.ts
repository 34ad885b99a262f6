import { watch } from 'vue'
import { bus } from '@/base/bus'
import { isPrivacyAgreed } from '@/base/privacy'
import { checkUpdate } from '@/common/phone/versionCheck'
import { initPopups, resetPopupState } from '@/common/popups'
import { usageTracker } from '@/common/tracking'
import { usePopupStore } from '@/store/modules/popup'
import { useUserStore } from '@/store/modules/user'
import { inBackground } from './inBackground'

/** What hangs on who is signed in. */
export function followSession(): void {
  bus.on('session:started', resetPopupState)
  bus.on('session:ending', () => inBackground('使用时长上报', usageTracker.onLogout()))
  bus.on('session:ended', () => {
    resetPopupState()
    usePopupStore().setIndividualPopupIsInit(false)
    usePopupStore().setIndividualPopupIsShowEnd(true)
  })
  bus.on('session:settled', ({ signedIn }) => {
    if (signedIn) void checkUpdate()
    void initPopups()
  })

  const user = useUserStore()
  watch(
    () => user.hasProfile,
    (hasProfile) => {
      if (hasProfile && isPrivacyAgreed()) usageTracker.onLogin()
    },
    { immediate: true },
  )
}
