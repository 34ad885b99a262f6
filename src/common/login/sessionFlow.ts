import { promiseTimeout } from '@vueuse/core'
import { bus } from '@/base/bus'
import { CancelledError } from '@/base/handledError'
import { retry } from '@/base/retry'
import { withTimeout } from '@/base/withTimeout'
import { refusalOf } from '@/common/service/client'
import { type LoginReply, logout, type UserInfo } from '@/common/service/login'
import { isOn } from '@/common/settings/remoteSetting'
import { muteToasts, nav, showLoading, toast } from '@/router'
import { loginOverlayPages, loginPages } from '@/router/pageLists'
import { isTabBarPage, type PagePath } from '@/router/pageTable'
import type { NavigationTarget } from '@/router/types'
import type { useUserStore } from '@/store/modules/user'

/**
 * How a session begins, expires and ends. The user store contains its state, and the store's
 * actions call these functions.
 *
 * - **Signing in**: once the gateway has accepted a login, `signIn` stores the access token, takes the user back to
 *   the page that they wanted, and loads their profile.
 * - **When the session expires**, all pages stay open, and the login page opens above them. `formerUserId`
 *   remembers whose pages they are. The next `signIn` therefore waits for the profile first. The same user goes back
 *   to their pages. Another user never sees them: the pages are closed, and everything in memory that belonged to
 *   the former user is removed.
 * - **When the user signs out**, all of that is removed at once.
 *
 * docs/user.md describes the same with all events and files.
 */

type UserStore = ReturnType<typeof useUserStore>

/** `reply` says what the login still needs. */
export async function signIn(user: UserStore, token: string, reply: Partial<LoginReply> = {}): Promise<void> {
  startSession(user, token)
  if (user.formerUserId !== null) return signInAgain(user, token, reply)
  openNextPage(user, reply, token)
  // The user is signed in even if this fails. The guard then loads the profile when a page needs it.
  await loadProfile(user, token).catch(() => {})
}

export function startSession(user: UserStore, token: string): void {
  user.accessToken = token
  user.pendingToken = ''
  user.kzHbUrl = ''
  user.logoutInProgress = false
  muteToasts(0)
  bus.emit('session:started')
  setTimeout(() => bus.emit('session:settled', { signedIn: true }), 300)
}

const loadProfile = (user: UserStore, token: string): Promise<UserInfo> =>
  retry(async () => {
    // Don't retry if the user has cancelled the login: without a token, the response would open the login page.
    if (token !== user.accessToken) throw new CancelledError('The login was cancelled')
    return withTimeout(user.getUserInfo({ isQuiet: true }), 8000)
  }, 2)

/**
 * Opens the next step of the login, or the page that the user wanted to open. Does nothing if the user
 * has left the login pages.
 */
export function openNextPage(user: UserStore, reply: Partial<LoginReply>, token: string): void {
  if (!nav.pages().some(({ route }) => loginPages.includes(route))) return
  if (openNextLoginStep(user, reply, token)) return
  const wanted = user.toPath
  if (!wanted) setTimeout(() => nav.switchTab('/pages/my/index'), 150)
  else if (isTabBarPage(wanted.url)) setTimeout(() => nav.switchTab(`/${wanted.url}` as PagePath), 50)
  else void returnToPage(wanted)
}

/**
 * Opens the page for what the login still needs: a mobile number or an invite code. Returns false if it needs nothing.
 */
function openNextLoginStep(
  user: UserStore,
  { needMobile, showBindInviteCode, skipBindInviteCode }: Partial<LoginReply>,
  token: string,
): boolean {
  if (!isOn(needMobile) && !isOn(showBindInviteCode)) return false
  user.pendingToken = token
  if (isOn(needMobile)) void nav.push('/pages/login/bind-mobile')
  else void nav.push('/pages/login/code', { skipBindInviteCode: isOn(skipBindInviteCode) ? '1' : '-1' })
  return true
}

/** Closes the login pages, and opens the wanted page unless it is the one beneath them. */
async function returnToPage({ url, query }: NavigationTarget): Promise<void> {
  const beneath = nav.pages().slice(0, -1)
  const keptIndex = beneath.findLastIndex((page) => !loginOverlayPages.includes(page.route))
  // After a reload, the login pages may be the only open pages.
  const closing =
    keptIndex < 0 ? nav.switchTab('/pages/home/index') : nav.back(beneath.length - keptIndex, { animation: 'none' })
  if ((await closing) === 'done') await nav.pushOnce(`/${url}` as PagePath, query)
}

/**
 * Signs in after the session has expired. The open pages can't be used until the profile shows whether
 * they belong to this user.
 */
async function signInAgain(user: UserStore, token: string, reply: Partial<LoginReply>): Promise<void> {
  const loading = showLoading('登录中...', { back: 'stays' })
  try {
    const { userId } = await loading.until(loadProfile(user, token))
    if (token !== user.accessToken) return
    if (String(userId) === user.formerUserId) openNextPage(user, reply, token)
    else {
      await closeFormerPages(user)
      openNextLoginStep(user, reply, token)
    }
    user.formerUserId = null
  } catch (error) {
    if (token !== user.accessToken) return
    // The pages stay open for the next login, with everything that the user was working on.
    expireSession(user)
    const { hint, msg } = refusalOf(error) ?? {}
    if (!loading.left) toast(hint || msg || '网络错误,请求超时')
  } finally {
    loading.hide()
  }
}

/**
 * Removes everything of the former user, even the page to open after the login: its query may
 * contain an order or a payment.
 */
async function closeFormerPages(user: UserStore): Promise<void> {
  bus.emit('user:gone')
  // Without a profile, the my tab would first wait for one and then not open.
  if (!user.hasProfile || (await nav.relaunch('/pages/my/index')) !== 'done') await nav.relaunch('/pages/home/index')
  user.toPath = null
}

/** For when the gateway no longer accepts the access token, and for a login that was cancelled. */
export function expireSession(user: UserStore): void {
  if (user.logoutInProgress) return
  // Requests that the open pages send in the meantime are refused as well.
  user.logoutInProgress = true
  setTimeout(() => {
    user.logoutInProgress = false
  }, 800)

  bus.emit('session:ending', { serverSide: false })
  // After a cancelled login, the pages still belong to the user before.
  if (user.accessToken) user.formerUserId ??= String(user.userInfo.userId ?? '')
  forgetUser(user)
  bus.emit('session:ended', { serverSide: false })
  // A login that is in progress keeps its own token and destination.
  if (loginPages.includes(nav.topRoute())) return
  user.$patch({ pendingToken: '', toPath: null })
  void nav.pushOnce('/pages/login/index')
  // Otherwise toasts about the page's rejected requests, such as "加载失败", would cover the login page.
  muteToasts(800)
}

export async function signOut(user: UserStore): Promise<void> {
  if (user.logoutInProgress) return
  user.logoutInProgress = true
  bus.emit('session:ending', { serverSide: true })
  logout().catch(() => {})
  // Gives the request time to read the access token for its headers, before the token is removed.
  await promiseTimeout(0)
  user.logoutInProgress = false

  forgetUser(user)
  bus.emit('session:ended', { serverSide: true })
  user.$patch({ pendingToken: '', toPath: null })
  bus.emit('user:gone')
  void nav.switchTab('/pages/home/index')
  setTimeout(() => bus.emit('session:settled', { signedIn: false }), 300)
}

/** For a user who has deleted their account. Only the login page stays open. */
export async function leaveDeletedAccount(user: UserStore): Promise<void> {
  // Otherwise the next user would be taken to the page that this one wanted.
  user.toPath = null
  // Opened first, because `expireSession` would open it above the other pages.
  await nav.relaunch('/pages/login/index')
  expireSession(user)
  user.formerUserId = null
  bus.emit('user:gone')
}

function forgetUser(user: UserStore): void {
  user.$patch((state) => {
    state.accessToken = ''
    state.userInfo = {}
    state.individualInfo = {}
    state.kzHbUrl = ''
  })
}
