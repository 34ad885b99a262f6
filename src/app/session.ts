import { setSession } from '@/common/service/session'
import { useSystemStore } from '@/store/modules/system'
import { useUserStore } from '@/store/modules/user'

/** Tells the request client who is signed in, on which phone. */
export function connectSession(): void {
  setSession({
    accessToken: () => useUserStore().accessToken,
    device: () => {
      const { appStoreChannel, getAppVersion, appPackageName, deviceId } = useSystemStore()
      return { appStoreChannel, appVersion: getAppVersion ?? '', appPackageName, deviceId }
    },
    isAuth: (platform) => useUserStore().isAuthorised(platform),
    logOut: () => void useUserStore().logOut(),
  })
}
