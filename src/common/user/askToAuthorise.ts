import type { AllianceType } from '@/base/platforms'
import { nav, usePage } from '@/router'
import { useUserStore } from '@/store/modules/user'

/**
 * For goods that a platform shows in full only to who has authorised it: `const askToAuthorise = useAskToAuthorise('JD')`, then
 * `void askToAuthorise()` with each page of them. The user is asked once a visit, and only while the goods are what he sees.
 */
export function useAskToAuthorise(platform: AllianceType, isInSight = () => true) {
  const page = usePage()
  /** Who was asked: a guest who has signed in meanwhile is asked for the authorisation, too. */
  let asked: string | undefined

  return async (): Promise<void> => {
    // The user may just be leaving.
    await nav.settled()
    const user = useUserStore()
    const who = user.accessToken
    if (asked === who || !isInSight() || nav.topKey() !== page.key) return
    if (!user.isAuth(platform)) asked = who
  }
}
