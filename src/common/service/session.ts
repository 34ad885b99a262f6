/** What the client has to know of the device and the signed-in user. It is asked on every request, so a change counts at once. */
export interface Session {
  /** Empty when signed out. */
  accessToken(): string
  device(): { appStoreChannel: string; appVersion: string; appPackageName: string; deviceId: string }
  /** Whether the user has authorised a platform; when not, it opens the page where that is done. */
  isAuth(platform: string): boolean | Promise<boolean>
  /** The gateway no longer accepts the access token. */
  logOut(): void
}

const nobody: Session = {
  accessToken: () => '',
  device: () => ({ appStoreChannel: '', appVersion: '', appPackageName: '', deviceId: '' }),
  isAuth: () => false,
  logOut: () => {},
}

export let session = nobody

/** Called once by the app, before its first request. */
export function setSession(current: Session): void {
  session = current
}

/** Goes out with every request to the gateway, and never to another host. */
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
