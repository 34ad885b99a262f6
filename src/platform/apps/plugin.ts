import { registerPlugin } from '@capacitor/core'

/** To be implemented by the native shell, for Android alone. */
export interface AndroidAppPlugin {
  /** The app's details in the system's settings; where that page is missing, the settings themselves. Rejects when neither opens. */
  openAppSettings(): Promise<void>
  /** `path`: an absolute "file://" address. Resolves once the package is installed, rejects when it is refused. */
  installPackage(options: { path: string }): Promise<void>
}

export const AndroidApp = registerPlugin<AndroidAppPlugin>('AndroidApp')
