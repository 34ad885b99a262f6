import type { UserInfo } from '@/common/service/login'
import { type ProfileChange, updateUserInfo } from '@/common/service/user'
import { vibrateShort } from '@/platform/haptics'
import { useUserStore } from '@/store/modules/user'

/** After something of the user's profile was changed: what is known of that counts at once, the rest is read anew without waiting for it. */
export function renewProfile(changed: UserInfo = {}): void {
  const user = useUserStore()
  // He may have signed out meanwhile.
  if (!user.isLogin) return
  user.setUserInfo({ ...user.userInfo, ...changed })
  // The change itself has succeeded: a failure would be taken for that one's.
  user.getUserInfo({ isQuiet: true }).catch(() => {})
}

/** The same for what he has saved on his own pages: the phone says so. */
export function profileSaved(changed?: UserInfo): void {
  renewProfile(changed)
  vibrateShort()
}

/** Saves only the fields given. Fails when the gateway refuses, which has told the user why. */
export async function saveProfile(change: ProfileChange): Promise<void> {
  await updateUserInfo(change)
  profileSaved(change)
}
