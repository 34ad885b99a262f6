import { tellFailure } from '@/common/answers/tellFailure'
import { isLoginExpired } from '@/common/service/client'
import { nav, toast } from '@/router'
import { useUserStore } from '@/store/modules/user'

/** Waits for a step of an unfinished login. Once the login's token no longer holds, no step can succeed: it begins anew. */
export async function loginStep(step: Promise<unknown>): Promise<void> {
  try {
    await step
  } catch (failure) {
    if (isLoginExpired(failure) && useUserStore().pendingToken) {
      toast('登录已过期，请重新登录')
      const pages = nav.pages()
      const login = pages.findLastIndex(({ route }) => route === 'pages/login/index')
      void (login < 0 ? nav.redirect('/pages/login/index') : nav.back(pages.length - 1 - login))
    }
    // Of a lost invite code the client says nothing.
    else tellFailure(failure)
    throw failure
  }
}
