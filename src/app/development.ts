import { login } from '@/common/service/login'
import { standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { useUserStore } from '@/store/modules/user'
import './desktop'

const tools = {
  nav,
  standIns,
  /** Modules that tests call directly in the browser, because they only work there. */
  parts: {
    goodsPoster: () => import('@/components/poster/goodsPoster'),
    listPoster: () => import('@/pages/my/goods/listPoster'),
    poster: () => import('@/common/poster'),
    sanitizeMarkup: () => import('@/components/sanitizeMarkup'),
  },
  /** Signs in the sample user without leaving the current page. */
  async signIn(): Promise<void> {
    const user = useUserStore()
    const { data } = await login({ mobile: '13800138000', smsCode: '123456' })
    user.setUserToken(data.accessToken)
    await user.getUserInfo()
  },
  /** Sets the state of a login that still needs a mobile number and an invite code. */
  beginLogin(): void {
    useUserStore().$patch({ pendingToken: 'sample', userInfo: { mobile: '' } })
  },
}

declare global {
  interface Window {
    /** For the browser's console and for tests. Builds for users don't contain it. */
    lizhou: typeof tools
  }
}

window.lizhou = tools

// Loads these files early, because Safari doesn't open dialogs or windows if a tap first had to wait for code. In the
// build, most of them are in a single file, which the launch needs anyway.
setTimeout(() => {
  for (const load of Object.values(import.meta.glob('../platform/*/web.ts'))) void load()
}, 1000)
