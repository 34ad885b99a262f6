import { type PermissionState, registerPlugin } from '@capacitor/core'

/** Implemented in native/, only for Android. */
export interface AndroidAppPlugin {
  /** `name` is the package name of another app. The manifest has to list it under `queries`. */
  isInstalled(options: { name: string }): Promise<{ value: boolean }>
  /**
   * Opens the app's page in the system settings, or the settings themselves if that page is missing.
   * Rejects if neither opens.
   */
  openAppSettings(): Promise<void>
  /** Opens the app's notification settings, or the app's page if those are missing. */
  openNotificationSettings(): Promise<void>
  /**
   * Passes the whole app to the system's installer. `path` is an absolute "file://" URL. Rejects if
   * the app isn't installed.
   */
  installApp(options: { path: string }): Promise<void>
  checkPermissions(): Promise<{ coarseLocation: PermissionState }>
  requestPermissions(options: { permissions: ['location'] }): Promise<{ coarseLocation: PermissionState }>
}

export const AndroidApp = registerPlugin<AndroidAppPlugin>('AndroidApp')

/** Not implemented in the native shells yet. Shells without it are offered no hot packages. */
export interface PackageInstallerPlugin {
  /**
   * Installs a hot package that the app has checked. `path` is its absolute "file://" URL. The last 80
   * bytes are its version and signature, which mustn't be installed. Resolves once the package is
   * installed, and rejects if that fails.
   */
  installPackage(options: { path: string }): Promise<void>
}

export const PackageInstaller = registerPlugin<PackageInstallerPlugin>('PackageInstaller')
