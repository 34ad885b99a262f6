import { setSession } from '@/common/service/session'
import { useSystemStore } from '@/store/modules/system'
import { useUserStore } from '@/store/modules/user'

/** Gives the request client access to the signed-in user and to the data of the phone. */
export function connectSession(): void {
  setSession({
    accessToken: () => useUserStore().accessToken,
    device: () => {
      const { appStoreChannel, getAppVersion, appPackageName, deviceId } = useSystemStore()
      return { appStoreChannel, appVersion: getAppVersion ?? '', appPackageName, deviceId }
    },
    ensureAuthorised: (platform) => useUserStore().ensureAuthorised(platform),
    logOut: () => void useUserStore().logOut(),
    isExpiring: () => useUserStore().logoutInProgress,
  })
}
