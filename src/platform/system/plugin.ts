import { registerPlugin } from '@capacitor/core'

/** Implemented in native/, only for Android. Without it the app assumes plain Android. */
export interface PhoneInfoPlugin {
  /**
   * `romName` and `romVersion` are the manufacturer's version of the system. On HarmonyOS they are "HarmonyOS" and its
   * version, such as "4.2.0". `storeChannel` is the store that the package was built for (`-PstoreChannel`).
   */
  getPhoneInfo(): Promise<{ romName: string; romVersion: string; brand: string; storeChannel: string }>
}

export const PhoneInfo = registerPlugin<PhoneInfoPlugin>('PhoneInfo')
