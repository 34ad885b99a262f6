import { login } from '@/common/service/login'
import { nav } from '@/router'
import { useUserStore } from '@/store/modules/user'

const tools = {
  nav,
  /** Signs the sample user in; the page on top stays. */
  async signIn(): Promise<void> {
    const user = useUserStore()
    const { data } = await login({ mobile: '13800138000', smsCode: '123456' })
    user.setUserToken(data.accessToken)
    await user.getUserInfo()
  },
}

declare global {
  interface Window {
    /** For the browser's console and for tests; not part of the built app. */
    lizhou: typeof tools
  }
}

window.lizhou = tools
