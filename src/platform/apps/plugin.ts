import { type PermissionState, registerPlugin } from '@capacitor/core'

/** Implemented in native/, for Android alone. */
export interface AndroidAppPlugin {
  /** `name`: another app's package, which the manifest has to name among its queries. */
  isInstalled(options: { name: string }): Promise<{ value: boolean }>
  /** The app's details in the system's settings; where that page is missing, the settings themselves. Rejects when neither opens. */
  openAppSettings(): Promise<void>
  /** The app's notifications there; where that page is missing, the app's details. */
  openNotificationSettings(): Promise<void>
  /** `path`: an absolute "file://" address. Hands the whole app to the system's installer, and rejects when it isn't installed. */
  installApp(options: { path: string }): Promise<void>
  checkPermissions(): Promise<{ coarseLocation: PermissionState }>
  requestPermissions(options: { permissions: ['location'] }): Promise<{ coarseLocation: PermissionState }>
}

export const AndroidApp = registerPlugin<AndroidAppPlugin>('AndroidApp')

/** To be implemented by the native shell. A shell without it is offered no hot packages. */
export interface PackageInstallerPlugin {
  /**
   * `path`: an absolute "file://" address of a hot package. The app has checked it; its last 80 bytes are its version and its
   * signature, and no part of what is installed. Resolves once that is done, rejects when it can't be.
   */
  installPackage(options: { path: string }): Promise<void>
}

export const PackageInstaller = registerPlugin<PackageInstallerPlugin>('PackageInstaller')
