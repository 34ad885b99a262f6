import { registerPlugin } from '@capacitor/core'

/** Implemented in native/, for Android alone. Without it the ROM counts as plain Android. */
export interface PhoneInfoPlugin {
  /**
   * `romName` and `romVersion`: the maker's edition of the system; on HarmonyOS "HarmonyOS" and its version, such as "4.2.0".
   * `storeChannel`: the store that the package was built for (`-PstoreChannel`).
   */
  getPhoneInfo(): Promise<{ romName: string; romVersion: string; brand: string; storeChannel: string }>
}

export const PhoneInfo = registerPlugin<PhoneInfoPlugin>('PhoneInfo')
