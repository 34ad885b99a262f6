import { type ProfileChange, updateUserInfo } from '@/common/service/user'
import { vibrateShort } from '@/platform/haptics'
import { useUserStore } from '@/store/modules/user'

/** After something of the user's profile was saved: reads it anew, without waiting for it, and lets the phone say so. */
export function profileSaved(): void {
  void useUserStore()
    .getUserInfo()
    .catch(() => {})
  vibrateShort()
}

/** Saves only the fields given. Fails when the gateway refuses, which has told the user why. */
export async function saveProfile(change: ProfileChange): Promise<void> {
  await updateUserInfo(change)
  profileSaved()
}
