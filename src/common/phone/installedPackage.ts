import type { AppVersion } from '@/common/service/appVersion'
import { storage } from '@/platform/storage'
import { compareVersions, getSystemInfo } from '@/platform/system'

/**
 * The update package that was installed last: the gateway's offer as JSON, and the version that a
 * hot package is signed with.
 */
interface InstalledPackage {
  offer: string
  version: string
}

const key = 'installedPackage'
const installed = (): Partial<InstalledPackage> => Object(storage.get(key))

export const noteInstalled = (offer: AppVersion, version = installed().version ?? ''): void =>
  storage.set(key, { offer: JSON.stringify(offer), version } satisfies InstalledPackage)

/**
 * Whether this offer has been installed. The gateway may keep offering it, because the phone still reports the version
 * that the app was shipped with.
 */
export const wasInstalled = (offer: AppVersion): boolean => installed().offer === JSON.stringify(offer)

export const isNewerThanInstalled = (version: string): boolean =>
  [getSystemInfo().appVersion, installed().version ?? ''].every((present) => compareVersions(version, present) > 0)

/** The version that is running: that of the shipped app, or of the hot package installed over it. */
export function runningVersion(): string {
  const { version = '' } = installed()
  const { appVersion } = getSystemInfo()
  return compareVersions(version, appVersion) > 0 ? version : appVersion
}
