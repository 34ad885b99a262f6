import { lazily } from '../lazily'
import { inShell } from '../shell'

/**
 * The kind of an update package. The shell must not mix them up, because hot packages aren't checked
 * by the system's installer.
 */
export type PackageKind = 'hot' | 'whole app'

export interface AppsContract {
  /** Opens a URL in the app that handles it, or in the system's browser for http(s). Rejects if no app does. */
  openUrl(url: string): Promise<void>
  /**
   * Takes a package name ("com.tencent.mm") or a scheme ("weixin://"). On iOS every package counts as installed,
   * because iOS has no package names. The result is only correct for apps that the shell declares in its manifest.
   */
  isAppInstalled(name: string): Promise<boolean>
  /**
   * Shows a downloaded document in the system's viewer, from which the user can share it.
   * Rejects if no app can open it.
   */
  openDocument(path: string): Promise<void>
  /** Opens the app's own page in the system settings. */
  openAppSettings(): Promise<void>
  /** Whether hot packages can be installed here. */
  canInstallPackages(): Promise<boolean>
  /** Installs a downloaded package. 'whole app' only works on Android. Rejects if the user or the system refuses. */
  installPackage(path: string, kind: PackageKind): Promise<void>
}

const apps = lazily<AppsContract>(() => (inShell() ? import('./native') : import('./web')))
export const { isAppInstalled, openDocument, openAppSettings, canInstallPackages, installPackage } = apps

/** Schemes that open no other app, but run code or read data in this one or on the phone. */
const refusedScheme = /^(javascript|data|vbscript|blob|file|content):/i
const anyScheme = /^[a-z][a-z\d+.-]*:/i

/** Ignores blanks and control characters in a scheme, because browsers do so, too. */
const mayBeOpened = (url: string): boolean => {
  const bare = url.replace(/[\s\p{C}]/gu, '')
  return anyScheme.test(bare) && !refusedScheme.test(bare)
}

export const openUrl: AppsContract['openUrl'] = async (url) => {
  if (!mayBeOpened(url)) throw new Error('No app can open this URL')
  await apps.openUrl(url.trim())
}
