import { awaitPrivacyConsent, whenPrivacyAgreed } from '@/base/privacy'
import { clearPopupQueue } from '@/common/popups'
import { standIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { getPackageName, getStoreChannel, getSystemInfo } from '@/platform/system'
import { useSystemStore } from '@/store/modules/system'
import { useUserStore } from '@/store/modules/user'
import { fetchDeviceId } from './fetchDeviceIds'

/** What is found under these keys: 1 on the first start of this installation, 2 on all later ones. */
const startMarks = ['isFirst', 'isFirstAlbc']

/** The part of the launch that the first page and its requests rely on. */
export function prepareFirstPage(): void {
  if (!standIns.privacyAgreed) awaitPrivacyConsent()
  const system = useSystemStore()
  system.setSystemInfoAction(getSystemInfo())
  system.setAppPackageNameAction(getPackageName())
  system.setAppStoreChannelAction(getStoreChannel())
  whenPrivacyAgreed(fetchDeviceId)
  clearPopupQueue()
  const user = useUserStore()
  // The app ended during a login, before it was known whose the open pages are.
  if (user.formerUserId !== null) Object.assign(user, { accessToken: '', userInfo: {} })
  for (const key of startMarks) storage.set(key, storage.get(key) ? 2 : 1)
}
