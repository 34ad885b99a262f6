import { lazily } from '../lazily'
import { inShell } from '../shell'

/** A shell must never take the one for the other: a hot one doesn't pass the system's installer. */
export type PackageKind = 'hot' | 'whole app'

export interface AppsContract {
  /** Opens an address in the app that takes it; http(s) in the system's browser. Fails when no app does. */
  openUrl(url: string): Promise<void>
  /**
   * By package name ("com.tencent.mm") or scheme ("weixin://"). iOS knows no packages: there each counts as installed.
   * The systems answer only for what the shell declares in its manifest.
   */
  isAppInstalled(name: string): Promise<boolean>
  /** Shows a downloaded document in the system's viewer, with its menu to pass it on. Fails when no app reads it. */
  openDocument(path: string): Promise<void>
  /** The app's own page in the system's settings. */
  openAppSettings(): Promise<void>
  /** Whether hot packages can be installed here. */
  canInstallPackages(): Promise<boolean>
  /** Installs a downloaded package; the whole app on Android alone. Fails when the user or the system refuses. */
  installPackage(path: string, kind: PackageKind): Promise<void>
}

const apps = lazily<AppsContract>(() => (inShell() ? import('./native') : import('./web')))
export const { isAppInstalled, openDocument, openAppSettings, canInstallPackages, installPackage } = apps

/** Schemes that run or read something inside the app or on the phone, and open no app. */
const refusedScheme = /^(javascript|data|vbscript|blob|file|content):/i
const anyScheme = /^[a-z][a-z\d+.-]*:/i

/** Browsers overlook blanks and control characters in a scheme, so they don't count here either. */
const mayBeOpened = (url: string): boolean => {
  const bare = url.replace(/[\s\p{C}]/gu, '')
  return anyScheme.test(bare) && !refusedScheme.test(bare)
}

export const openUrl: AppsContract['openUrl'] = async (url) => {
  if (!mayBeOpened(url)) throw new Error('No app takes this address')
  await apps.openUrl(url.trim())
}
