import { registerPlugin } from '@capacitor/core'

/** To be implemented by the native shell. Any of the ids may be missing: the user or the system may withhold it. */
export interface DeviceIdentityPlugin {
  /** Android: resolves once the other operations can answer. */
  init(): Promise<void>
  /** The same id for as long as the phone lives, or the empty text. */
  getUniqueDeviceId(): Promise<{ id: string }>
  /** Android: the advertising id of the makers' alliance, as its SDK gives it; maybe empty or zeros. */
  getOaid(): Promise<{ oaid: string }>
  /** Android: the same id, asked of the system itself. */
  getSystemOaid(): Promise<{ oaid: string }>
  /** iOS: the advertising id; empty or zeros until the user has allowed tracking. */
  getIdfa(): Promise<{ idfa: string }>
}

export const DeviceIdentity = registerPlugin<DeviceIdentityPlugin>('DeviceIdentity', { web: () => import('./web') })
