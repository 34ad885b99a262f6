import { registerPlugin } from '@capacitor/core'
import type { PackageKind } from '.'

/** To be implemented by the native shell, for Android alone. */
export interface AndroidAppPlugin {
  /** The app's details in the system's settings; where that page is missing, the settings themselves. Rejects when neither opens. */
  openAppSettings(): Promise<void>
}

export const AndroidApp = registerPlugin<AndroidAppPlugin>('AndroidApp')

/** To be implemented by the native shell. A shell without it is offered no hot packages. */
export interface PackageInstallerPlugin {
  /**
   * `path`: an absolute "file://" address of a package of this `kind`. The app has checked a hot one; its last 80 bytes are its
   * version and its signature, and no part of what is installed. The whole app, on Android alone, goes to the system's installer,
   * which checks it. Resolves once that is done, rejects when it is refused, or of another kind.
   */
  installPackage(options: { path: string; kind: PackageKind }): Promise<void>
}

export const PackageInstaller = registerPlugin<PackageInstallerPlugin>('PackageInstaller')

/** To be implemented by the native shell. */
export interface DocumentViewerPlugin {
  /** `path`: an absolute "file://" address. Resolves once the viewer shows it with its menu, rejects when no app reads such a file. */
  open(options: { path: string }): Promise<void>
}

export const DocumentViewer = registerPlugin<DocumentViewerPlugin>('DocumentViewer')
