import { backToPage } from '@/common/navigation/backToPage'
import { showFailure } from '@/common/requests/showFailure'
import { isLoginExpired } from '@/common/service/client'
import { nav, toast } from '@/router'
import { useUserStore } from '@/store/modules/user'

/** Waits for a step of an unfinished login. Returns to the login page if no further step can succeed. */
export async function loginStep(step: Promise<unknown>): Promise<void> {
  const user = useUserStore()
  const page = nav.topKey()
  async function restartLogin() {
    const isBack = await backToPage('/pages/login/index')
    if (!isBack) await nav.redirect('/pages/login/index')
  }
  try {
    await step
  } catch (error) {
    // The token of the unfinished login has expired.
    if (isLoginExpired(error) && user.pendingToken) {
      toast('登录已过期，请重新登录')
      void restartLogin()
    }
    // The request client shows no toast when the request with an invite code is lost.
    else showFailure(error)
    throw error
  }
  // The last step has succeeded and can't be repeated, but the login has failed after it. If another page is open by
  // now, the login has worked, and the user may have signed out since.
  if (!user.isLogin && !user.pendingToken && nav.topKey() === page) void restartLogin()
}
