import { within } from '@/base/timeLimit'
import { buildQuery } from '@/base/urls'
import { isLoginExpired, refusalOf } from '@/common/service/client'
import { nav, onMissingPage, setGuard, toast } from '@/router'
import { storable } from '@/router/browserHistory'
import { isTabBarPage, loginPages, loginReturnSkipPages, mobileUnboundPages, pendingLoginPages } from '@/router/pageLists'
import { isPageRoute, type PagePath, type PageRoute, requiresAuth } from '@/router/pageTable'
import { pushOnce } from '@/router/pushOnce'
import type { Guard, NavigationTarget, OpenPage } from '@/router/types'
import { useUserStore } from '@/store/modules/user'

/** Where the user wanted to go is known again after a reload of the login page. */
const wantedKey = 'wantedAfterLogin'
const keepWanted = ({ url, query }: NavigationTarget): void =>
  sessionStorage.setItem(wantedKey, JSON.stringify(storable({ key: '', route: url as PageRoute, query })))
function readWanted(): NavigationTarget | undefined {
  try {
    const { route, query }: Partial<OpenPage> = Object(JSON.parse(sessionStorage.getItem(wantedKey) ?? '{}'))
    return route && isPageRoute(route) && query instanceof Object ? { url: route, query, search: buildQuery(query) } : undefined
  } catch {
    sessionStorage.removeItem(wantedKey)
  }
}

const openLogin = (): void => void pushOnce('/pages/login/index')

/** Goods of JD are shown only to users who have authorised it. */
const isJdGoodsDetailTarget = ({ url, query }: NavigationTarget): boolean =>
  url === 'pages/goods/detail' && query.platform?.toUpperCase() === 'JD'

/** Answers like a guard whether the navigation may go on with the profile. */
async function loadProfile(): ReturnType<Guard> {
  const user = useUserStore()
  const token = user.accessToken
  try {
    // Meanwhile nothing on the page can be tapped.
    await within(8000, 'PROFILE_TOO_LATE', user.awaitUserInfo())
  } catch (failure) {
    // An expired token has led to the login page already.
    if (isLoginExpired(failure)) return false
    // The gateway won't tell with this token: another login may help.
    if (refusalOf(failure)) return openLogin
    toast('网络错误,请求超时')
    // Too late: the connection may be dead, and the next tap waits for a new one.
    if (failure instanceof Error) user.getUserInfo({ isQuiet: true }).catch(() => {})
    // He is signed in all the same. Who has just done that has nothing left to do on the login page.
    return loginPages.includes(nav.topRoute()) && (() => void nav.switchTab('/pages/home/index'))
  }
  return user.accessToken === token
}

/** Where a user with a mobile number goes instead of binding one: to the page before the one being left. */
function returnFrom(left: string | undefined): void {
  const pages = nav.pages().filter((page) => !loginReturnSkipPages.includes(page.route))
  const page = pages[pages.findLastIndex(({ route }) => route === left) - 1]
  const path: PagePath = `/${page?.route ?? 'pages/home/index'}`
  void (isTabBarPage(path) ? nav.switchTab(path) : nav.redirect(path, page?.query))
}

const guard: Guard = async (to, from) => {
  const user = useUserStore()
  // Whoever is signed in, but whose profile is late or got lost, is sent here too. With it he needs no other login. Where it never comes,
  // he has no other way out: signing out needs it as well.
  if (to.url === 'pages/login/index' && user.accessToken && !user.getUserId && (await loadProfile()) === true) return false
  if (to.url === 'pages/login/index' && from && !loginReturnSkipPages.includes(from.url)) {
    const isReload = !nav.topRoute()
    if (!isReload) sessionStorage.removeItem(wantedKey)
    user.setToPath(readWanted() ?? from)
  }

  const isJd = isJdGoodsDetailTarget(to)
  if (isJd || requiresAuth(to.url)) {
    if (!user.accessToken) {
      return async () => {
        // Opening the login page remembers the page being left; the wanted one takes its place.
        await pushOnce('/pages/login/index')
        if (to.url === 'pages/my/msg/index') return
        useUserStore().setToPath(to)
        keepWanted(to)
      }
    }
    if (!user.getUserId || (isJd && user.userInfo.jdAuth == null)) {
      const loaded = await loadProfile()
      if (loaded !== true) return loaded
    }
    return !isJd || user.isAuth('JD', true) || (() => void user.isAuth('JD'))
  }

  if (mobileUnboundPages.includes(to.url) && user.getUserPhone) return () => returnFrom(from?.url)
  return !pendingLoginPages.includes(to.url) || user.pendingToken !== '' || openLogin
}

export function installRouterGuard(): void {
  setGuard(guard)
  onMissingPage((url) => console.debug(`${url} 不存在`))
}
