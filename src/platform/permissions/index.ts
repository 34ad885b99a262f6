import { lazily } from '../lazily'
import { inShell } from '../shell'

/** iOS: "authorized", "limited", "denied", or another word while the user hasn't been asked. */
export interface IosAuthorizations {
  photoLibrary: string
  album: string
}

/**
 * Names are Android's own, such as "android.permission.CAMERA"; on iOS there is "photoLibrary". Where Android has split
 * READ_EXTERNAL_STORAGE (13 and later), its part for pictures is meant. Each fails for what the system doesn't ask the user for.
 */
export interface PermissionsContract {
  isGranted(name: string): Promise<boolean>
  /** Android: whether the user has refused it before and may be asked again. */
  wouldShowRationale(name: string): Promise<boolean>
  /** Has the system ask the user, and answers those of the names that are granted now. */
  requestPermissions(names: string[]): Promise<string[]>
  getIosAuthorizations(): Promise<IosAuthorizations>
  /** Whether the system lets the app notify the user. Also false while he hasn't been asked. */
  mayNotify(): Promise<boolean>
  /** Opens the system's page on which the user lets the app notify him. Fails where none opens. */
  openNotificationSettings(): Promise<void>
}

export const { isGranted, wouldShowRationale, requestPermissions, getIosAuthorizations, mayNotify, openNotificationSettings } =
  lazily<PermissionsContract>(() => (inShell() ? import('./native') : import('./web')))
