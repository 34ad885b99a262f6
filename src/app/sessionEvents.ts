import { bus } from '@/base/bus'
import { checkUpdate } from '@/common/phone/versionCheck'
import { initPopups, resetPopupState } from '@/common/popups'
import { usePopupStore } from '@/store/modules/popup'

/** What hangs on who is signed in. */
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
