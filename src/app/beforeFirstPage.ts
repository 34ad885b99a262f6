import { requirePrivacyConsent, whenPrivacyAgreed } from '@/base/privacy'
import { clearPopupQueue } from '@/common/popups'
import { standIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { getPackageName, getStoreChannel, getSystemInfo } from '@/platform/system'
import { useSystemStore } from '@/store/modules/system'
import { useUserStore } from '@/store/modules/user'
import { fetchDeviceId } from './fetchDeviceIds'

/** Storage keys whose value is 1 on the first start of this installation, and 2 on all later ones. */
const startMarks = ['isFirst', 'isFirstAlbc']

/** Prepares everything that the first page and its requests depend on. The rest of the launch is in `app.ts`. */
export function prepareFirstPage(): void {
  if (!standIns.privacyAgreed) requirePrivacyConsent()
  const system = useSystemStore()
  system.setSystemInfoAction(getSystemInfo())
  system.setAppPackageNameAction(getPackageName())
  system.setAppStoreChannelAction(getStoreChannel())
  whenPrivacyAgreed(fetchDeviceId)
  clearPopupQueue()
  const user = useUserStore()
  // If the app was closed during a login, it isn't known whether the open pages belong to that user.
  // They have to sign in again.
  if (user.formerUserId !== null) Object.assign(user, { accessToken: '', userInfo: {} })
  for (const key of startMarks) storage.set(key, storage.get(key) ? 2 : 1)
}
