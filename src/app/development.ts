import { login } from '@/common/service/login'
import { standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { useUserStore } from '@/store/modules/user'
import './desktop'

const tools = {
  nav,
  standIns,
  /** What tests try by itself, since only a browser can do it. */
  parts: {
    goodsPoster: () => import('@/components/poster/goodsPoster'),
    listPoster: () => import('@/pages/my/goods/listPoster'),
    poster: () => import('@/common/poster'),
    sanitizeMarkup: () => import('@/components/sanitizeMarkup'),
  },
  /** Signs the sample user in; the page on top stays. */
  async signIn(): Promise<void> {
    const user = useUserStore()
    const { data } = await login({ mobile: '13800138000', smsCode: '123456' })
    user.setUserToken(data.accessToken)
    await user.getUserInfo()
  },
  /** As after a login that still asks for a mobile number and an invite code. */
  beginLogin(): void {
    useUserStore().$patch({ pendingToken: 'sample', userInfo: { mobile: '' } })
  },
}

declare global {
  interface Window {
    /** For the browser's console and for tests; not part of the built app. */
    lizhou: typeof tools
  }
}

window.lizhou = tools

// As in the build, which has them in one file. Safari opens no dialog and no window for a tap that had to wait for code.
setTimeout(() => {
  for (const load of Object.values(import.meta.glob('../platform/*/web.ts'))) void load()
}, 1000)
