import type { AppVersion } from '@/common/service/appVersion'
import { storage } from '@/platform/storage'
import { compareVersions, getSystemInfo } from '@/platform/system'

/** The package that was installed last: what the gateway said when it offered it, and the version that is signed into a hot one. */
interface InstalledPackage {
  offer: string
  version: string
}

const key = 'installedPackage'
const installed = (): Partial<InstalledPackage> => Object(storage.get(key))

export const noteInstalled = (offer: AppVersion, version = installed().version ?? ''): void =>
  storage.set(key, { offer: JSON.stringify(offer), version } satisfies InstalledPackage)

/** The gateway may go on offering it, since the phone still names the version that the app was delivered with. */
export const wasInstalled = (offer: AppVersion): boolean => installed().offer === JSON.stringify(offer)

export const isNewerThanInstalled = (version: string): boolean =>
  [getSystemInfo().appVersion, installed().version ?? ''].every((present) => compareVersions(version, present) > 0)

/** What runs: the app as it was delivered, or the hot package over it. */
export function runningVersion(): string {
  const { version = '' } = installed()
  const { appVersion } = getSystemInfo()
  return compareVersions(version, appVersion) > 0 ? version : appVersion
}
