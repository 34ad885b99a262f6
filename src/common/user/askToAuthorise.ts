import type { AllianceType } from '@/base/platforms'
import { nav, usePage } from '@/router'
import { useUserStore } from '@/store/modules/user'

/**
 * For lists of a platform that only shows all details of its goods to users who have authorised it. Create
 * `const askToAuthorise = useAskToAuthorise('JD')`, and call `void askToAuthorise()` for each page of the list. The
 * user is asked once per visit, and only while they see the goods.
 */
export function useAskToAuthorise(platform: AllianceType, isInSight = () => true) {
  const page = usePage()
  /** The access token of the user who was asked. So a guest who then signs in is also asked for the authorisation. */
  let askedToken: string | undefined

  return async (): Promise<void> => {
    // The user may be leaving the page right now.
    await nav.settled()
    const user = useUserStore()
    if (user.hasAuthorised(platform) || askedToken === user.accessToken) return
    if (!isInSight() || nav.topKey() !== page.key) return
    askedToken = user.accessToken
    void user.ensureAuthorised(platform)
  }
}
