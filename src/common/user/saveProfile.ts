import type { UserInfo } from '@/common/service/login'
import { type ProfileChange, updateUserInfo } from '@/common/service/user'
import { vibrateShort } from '@/platform/haptics'
import { useUserStore } from '@/store/modules/user'

/**
 * Call this after a change of the user's profile. It applies `changed` immediately and loads the whole
 * profile in the background.
 */
export function renewProfile(changed: UserInfo = {}): void {
  const user = useUserStore()
  // The user may have signed out meanwhile.
  if (!user.isLogin) return
  user.setUserInfo({ ...user.userInfo, ...changed })
  // The change itself has succeeded, and a toast for this request would look as if it had failed.
  user.getUserInfo({ isQuiet: true }).catch(() => {})
}

/** Like `renewProfile`, for changes that the user has saved themselves. The phone also vibrates to confirm them. */
export function confirmProfileSaved(changed?: UserInfo): void {
  renewProfile(changed)
  vibrateShort()
}

/** Saves only the given fields. Rejects if the request fails; the user has then already seen a toast. */
export async function saveProfile(change: ProfileChange): Promise<void> {
  await updateUserInfo(change)
  confirmProfileSaved(change)
}
