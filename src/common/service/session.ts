/**
 * What the request client needs to know about the device and the signed-in user. It is read for every request,
 * so it is always current.
 */
export interface Session {
  /** Empty when signed out. */
  accessToken(): string
  device(): { appStoreChannel: string; appVersion: string; appPackageName: string; deviceId: string }
  /** Resolves with whether the user has authorised a platform. If not, the page where they can do so opens. */
  ensureAuthorised(platform: string): Promise<boolean>
  /** Called when the gateway no longer accepts the access token. */
  logOut(): void
  /** True for a short time after `logOut`. */
  isExpiring(): boolean
}

const signedOut: Session = {
  accessToken: () => '',
  device: () => ({ appStoreChannel: '', appVersion: '', appPackageName: '', deviceId: '' }),
  ensureAuthorised: async () => false,
  logOut: () => {},
  isExpiring: () => false,
}

export let session = signedOut

/** The app calls this once, before its first request. */
export function setSession(current: Session): void {
  session = current
}

/** Headers for every request to the gateway. They must never be sent to another host. */
export function deviceHeaders(): Record<string, string> {
  const device = session.device()
  return {
    channel: '0',
    app_store_channel: device.appStoreChannel,
    app_version: device.appVersion,
    app_package_name: device.appPackageName,
    app_device_id: device.deviceId,
  }
}
