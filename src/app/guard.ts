import { HandledError } from '@/base/handledError'
import { buildQuery } from '@/base/urls'
import { withTimeout } from '@/base/withTimeout'
import { isLoginExpired, refusalOf } from '@/common/service/client'
import { openPlatformAuth } from '@/common/user/openPlatformAuth'
import { nav, onMissingPage, setGuard, toast } from '@/router'
import { withoutSecrets } from '@/router/browserHistory'
import { loginPages, loginReturnSkipPages, mobileUnboundPages, pendingLoginPages } from '@/router/pageLists'
import { isPageRoute, isTabBarPage, type PagePath, type PageRoute, requiresAuth } from '@/router/pageTable'
import type { Guard, NavigationTarget, OpenPage } from '@/router/types'
import { useUserStore } from '@/store/modules/user'

/**
 * The storage key for the page that the user wanted to open. It's saved, so that a reload of the
 * login page doesn't lose it.
 */
const wantedKey = 'wantedAfterLogin'
const saveWantedPage = ({ url, query }: NavigationTarget): void =>
  sessionStorage.setItem(wantedKey, JSON.stringify(withoutSecrets({ key: '', route: url as PageRoute, query })))
function readWantedPage(): NavigationTarget | undefined {
  try {
    const saved: unknown = JSON.parse(sessionStorage.getItem(wantedKey) ?? '{}')
    const { route, query }: Partial<OpenPage> = Object(saved)
    if (route && isPageRoute(route) && query instanceof Object) return { url: route, query, search: buildQuery(query) }
  } catch {
    sessionStorage.removeItem(wantedKey)
  }
}

const openLogin = (): void => void nav.pushOnce('/pages/login/index')

/** Goods of JD are only shown to users who have authorised JD. */
const isJdGoodsDetailTarget = ({ url, query }: NavigationTarget): boolean =>
  url === 'pages/goods/detail' && query.platform?.toUpperCase() === 'JD'

/** Loads the profile. Like a guard, resolves with whether the navigation may continue. */
async function loadProfile(): ReturnType<Guard> {
  const user = useUserStore()
  const token = user.accessToken
  try {
    // There is a time limit, because nothing on the page can be tapped while the guard waits.
    await withTimeout(user.awaitUserInfo(), 8000)
  } catch (error) {
    // With an expired token, the login page has already been opened.
    if (isLoginExpired(error)) return false
    // The gateway refuses to send a profile for this token. Signing in again may help.
    if (refusalOf(error)) return openLogin
    toast('网络错误,请求超时')
    // After a timeout, the connection may be dead. The next tap waits for this new request.
    if (!(error instanceof HandledError)) user.getUserInfo({ isQuiet: true }).catch(() => {})
    // The user is signed in even without a profile. If they have just done that, there is nothing left
    // to do on the login page.
    if (loginPages.includes(nav.topRoute())) return () => void nav.switchTab('/pages/home/index')
    return false
  }
  return user.accessToken === token
}

/**
 * For users who open the page for binding a mobile number but already have one. Opens the page before the
 * one that they are leaving.
 */
function returnFrom(leavingRoute: string | undefined): void {
  const pages = nav.pages().filter((page) => !loginReturnSkipPages.includes(page.route))
  const leavingIndex = pages.findLastIndex(({ route }) => route === leavingRoute)
  const page = pages[leavingIndex - 1]
  const path: PagePath = `/${page?.route ?? 'pages/home/index'}`
  if (isTabBarPage(path)) void nav.switchTab(path)
  else void nav.redirect(path, page?.query)
}

const guard: Guard = async (to, from) => {
  const user = useUserStore()
  if (to.url === 'pages/login/index') {
    // Users are also sent to the login page if they are signed in but their profile hasn't loaded. If it loads
    // now, they don't need to sign in again. If it doesn't, they need the login page, because they can't even
    // sign out without a profile.
    if (user.accessToken && !user.getUserId && (await loadProfile()) === true) return false
    if (from && !loginReturnSkipPages.includes(from.url)) {
      const isReload = !nav.topRoute()
      if (!isReload) sessionStorage.removeItem(wantedKey)
      user.setToPath(readWantedPage() ?? from)
    }
  }

  const isJd = isJdGoodsDetailTarget(to)
  if (isJd || requiresAuth(to.url)) {
    if (!user.accessToken) {
      return async () => {
        // Opening the login page has stored the current page as the one to return to. It's replaced by the
        // page that the user wanted.
        await nav.pushOnce('/pages/login/index')
        // From the message centre's login, the user returns to the page that they were on.
        if (to.url === 'pages/my/msg/index') return
        useUserStore().setToPath(to)
        saveWantedPage(to)
      }
    }
    if (!user.getUserId || (isJd && user.userInfo.jdAuth == null)) {
      const loaded = await loadProfile()
      if (loaded !== true) return loaded
    }
    if (!isJd || user.hasAuthorised('JD')) return true
    return () => void openPlatformAuth('JD')
  }

  if (mobileUnboundPages.includes(to.url) && user.getUserPhone) return () => returnFrom(from?.url)
  if (pendingLoginPages.includes(to.url) && user.pendingToken === '') return openLogin
  return true
}

export function installRouterGuard(): void {
  setGuard(guard)
  onMissingPage((url) => console.debug(`${url} 不存在`))
}
