import { tellFailure } from '@/common/answers/tellFailure'
import { backToPage } from '@/common/navigation/backToPage'
import { isLoginExpired } from '@/common/service/client'
import { nav, toast } from '@/router'
import { useUserStore } from '@/store/modules/user'

/** Waits for a step of an unfinished login. Where no further one can succeed, the login begins anew. */
export async function loginStep(step: Promise<unknown>): Promise<void> {
  const user = useUserStore()
  const page = nav.topKey()
  const beginAnew = async () => (await backToPage('/pages/login/index')) || nav.redirect('/pages/login/index')
  try {
    await step
  } catch (failure) {
    // The login's token no longer holds.
    if (isLoginExpired(failure) && user.pendingToken) {
      toast('登录已过期，请重新登录')
      void beginAnew()
    }
    // Of a lost invite code the client says nothing.
    else tellFailure(failure)
    throw failure
  }
  // The last step is done and can't be repeated, but the login has failed after it. Who was led on may have signed out since.
  if (!user.isLogin && !user.pendingToken && nav.topKey() === page) void beginAnew()
}
