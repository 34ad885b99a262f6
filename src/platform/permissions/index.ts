import { lazily } from '../lazily'
import { inShell } from '../shell'

/**
 * The states of iOS permissions: "authorized", "limited", "denied", or another word if the user hasn't been asked yet.
 */
export interface IosAuthorizations {
  photoLibrary: string
  album: string
}

/**
 * Permissions have Android's names, such as "android.permission.CAMERA". On iOS there is also "photoLibrary". Android
 * 13 has split READ_EXTERNAL_STORAGE: there it means the permission for pictures. All functions reject for permissions
 * that the system doesn't ask the user for.
 */
export interface PermissionsContract {
  isGranted(name: string): Promise<boolean>
  /** On Android, whether the user has refused the permission before and may be asked again. */
  wouldShowRationale(name: string): Promise<boolean>
  /** Lets the system ask the user. Resolves with the names that are granted afterwards. */
  requestPermissions(names: string[]): Promise<string[]>
  getIosAuthorizations(): Promise<IosAuthorizations>
  /** Whether the app may show notifications. Also false if the user hasn't been asked yet. */
  mayNotify(): Promise<boolean>
  /** Opens the system's page where the user can allow notifications. Rejects if it can't be opened. */
  openNotificationSettings(): Promise<void>
}

export const {
  isGranted,
  wouldShowRationale,
  requestPermissions,
  getIosAuthorizations,
  mayNotify,
  openNotificationSettings,
} = lazily<PermissionsContract>(() => (inShell() ? import('./native') : import('./web')))
