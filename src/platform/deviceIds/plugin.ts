import { registerPlugin } from '@capacitor/core'

/**
 * Not implemented in the native shells yet. Any of the ids may be missing, because the user or
 * the system may withhold it.
 */
export interface DeviceIdentityPlugin {
  /** On Android, resolves once the other functions can return ids. */
  init(): Promise<void>
  /** Resolves with an id that never changes on this phone, or with an empty text. */
  getUniqueDeviceId(): Promise<{ id: string }>
  /** On Android, the advertising id from the SDK of the manufacturers' alliance. It may be empty or zeros. */
  getOaid(): Promise<{ oaid: string }>
  /** On Android, the same id from the system itself. */
  getSystemOaid(): Promise<{ oaid: string }>
  /** On iOS, the advertising id. It is empty or zeros until the user has allowed tracking. */
  getIdfa(): Promise<{ idfa: string }>
}

export const DeviceIdentity = registerPlugin<DeviceIdentityPlugin>('DeviceIdentity', { web: () => import('./web') })
