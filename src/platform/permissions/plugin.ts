import { registerPlugin } from '@capacitor/core'

/** iOS: "authorized", "limited", "denied", or another word while the user hasn't been asked. */
export interface IosAuthorizations {
  photoLibrary: string
  album: string
}

/**
 * To be implemented by the native shell. Names are Android's own, such as "android.permission.CAMERA"; on iOS there is
 * "photoLibrary". Where Android has split READ_EXTERNAL_STORAGE (13 and later), its part for pictures is meant.
 */
export interface PermissionsPlugin {
  isGranted(options: { name: string }): Promise<{ granted: boolean }>
  /** Whether the user has refused it before and may be asked again. */
  wouldShowRationale(options: { name: string }): Promise<{ show: boolean }>
  /** Asks the user. `granted`: those of the names that are granted now. */
  request(options: { names: string[] }): Promise<{ granted: string[] }>
  getIosAuthorizations(): Promise<IosAuthorizations>
  /** Also false while the user hasn't been asked, and where he has switched all of the app's notifications off. */
  mayNotify(): Promise<{ allowed: boolean }>
  /**
   * Android: the action "android.settings.APP_NOTIFICATION_SETTINGS". From 8.0 on it takes the package's name as the extra
   * "android.provider.extra.APP_PACKAGE", from 5.0 on as "app_package", beside the app's "app_uid". Before that, and on any other
   * system: the app's own page in the settings.
   */
  openNotificationSettings(): Promise<void>
}

export const Permissions = registerPlugin<PermissionsPlugin>('Permissions', {
  web: () => import('./web'),
  android: () => import('./native'),
  ios: () => import('./native'),
})
