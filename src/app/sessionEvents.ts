import { bus } from '@/base/bus'
import { checkUpdate } from '@/common/phone/versionCheck'
import { initPopups, resetPopupState } from '@/common/popups'
import { usePopupStore } from '@/store/modules/popup'

/** Resets the popups after each login and logout. After a login, also checks for a new version of the app. */
export function followSession(): void {
  bus.on('session:started', resetPopupState)
  bus.on('session:ended', () => {
    resetPopupState()
    usePopupStore().setIndividualPopupIsInit(false)
    usePopupStore().setIndividualPopupIsShowEnd(true)
  })
  bus.on('session:settled', ({ signedIn }) => {
    if (signedIn) void checkUpdate()
    void initPopups()
  })
}
