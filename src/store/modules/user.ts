import { promiseTimeout } from '@vueuse/core'
import { defineStore } from 'pinia'
import { bus } from '@/base/bus'
import { CancelledError } from '@/base/handledError'
import { lacksAuth } from '@/base/platformAuth'
import { retry } from '@/base/retry'
import { withTimeout } from '@/base/withTimeout'
import { refusalOf } from '@/common/service/client'
import type { LoginReply, UserInfo } from '@/common/service/login'
import * as service from '@/common/service/login'
import { muteToasts, nav, showLoading, toast } from '@/router'
import { loginOverlayPages, loginPages } from '@/router/pageLists'
import { isTabBarPage, type PagePath } from '@/router/pageTable'
import type { NavigationTarget } from '@/router/types'

/** The latest request for the profile. */
let profileRequest: { token: string; isOver: boolean; answer: Promise<UserInfo> } | undefined

export const useUserStore = defineStore('user', {
  state: () => ({
    /** Empty when signed out. */
    accessToken: '',
    /** The id by which the push service reaches this phone. */
    cid: '',
    /** The page to open after the login. */
    toPath: null as NavigationTarget | null,
    userInfo: {} as UserInfo,
    /** The WeChat contact of the user's inviter. */
    individualInfo: {} as { wechatId?: string; wechatImage?: string },
    /** The link of the red-packet page. Empty until it has been built for the first time. */
    kzHbUrl: '',
    /** The token of a login that still needs a mobile number or an invite code. It isn't passed in page queries, which others could see. */
    pendingToken: '',
    logoutInProgress: false,
    /** The id of a user whose session has expired and whose pages are still open, '' if it's unknown. Null if there is no such user. */
    formerUserId: null as string | null,
  }),
  getters: {
    getToken: (state) => state.accessToken,
    getUserId: (state) => state.userInfo.userId,
    getUserPhone: (state) => state.userInfo.mobile,
    /** True even before the profile has loaded. Anything that shows data of the user has to wait for `hasProfile`. */
    isLogin: (state) => state.accessToken !== '',
    hasProfile: (state) => Boolean(state.accessToken && state.userInfo.userId),
    getToPath: (state) => state.toPath,
  },
  actions: {
    /** Signs in with a mobile number and an SMS code or password. */
    async loginByPhone(form: object): Promise<void> {
      const { data } = await service.login({ ...form, cid: this.cid, noDefaultPid: true })
      await this.enter(data.accessToken, data)
    },

    /** Signs in with the carrier's one-click login or with WeChat. */
    async loginByUnion(form: object): Promise<void> {
      const { data } = await service.unionLogin({ ...form, cid: this.cid, noDefaultPid: true })
      if (data.needMobile || data.showBindInviteCode) this.afterLogin(data, data.accessToken)
      else await this.completeLogin(data.accessToken)
    },

    async unionBindMobile(form: object): Promise<void> {
      const token = this.pendingToken
      const { data } = await service.bindMobile({ ...form, accessToken: token })
      if (data?.showBindInviteCode) this.afterLogin(data, token)
      else await this.completeLogin(token)
    },

    /** Enters the invite code as a step of the login. */
    async bindInviteCode(form: { inviteCode: string }): Promise<void> {
      const token = this.pendingToken
      await service.fillInviteCode({ ...form, accessToken: token })
      await this.completeLogin(token)
    },

    async skipBindInviteCode(): Promise<void> {
      const token = this.pendingToken
      await service.skipInviteCode({ accessToken: token })
      await this.completeLogin(token)
    },

    async fillInviteCodeAfterLogin({ inviteCode }: { inviteCode: string }): Promise<void> {
      await service.fillInviteCode({ inviteCode })
      // The code has been accepted, even if the profile can't be loaded now.
      await this.getUserInfo().catch(() => {})
    },

    completeLogin(token: string): Promise<void> {
      return this.enter(token, {})
    },

    /**
     * Signs in and opens the next page. If pages of an expired session are still open, it first waits for the profile, to know whether they
     * belong to the same user.
     */
    async enter(token: string, reply: Partial<LoginReply>): Promise<void> {
      this.setUserToken(token)
      const readProfile = async () => {
        // Don't retry if the user has cancelled the login: without a token, the response would open the login page.
        if (token !== this.accessToken) throw new CancelledError('The login was cancelled')
        return withTimeout(this.getUserInfo({ isQuiet: true }), 8000)
      }
      if (this.formerUserId === null) {
        this.afterLogin(reply, token)
        // The user is signed in even if this fails. The guard then loads the profile when a page needs it.
        await retry(readProfile, 2).catch(() => {})
        return
      }
      // The open pages can't be used until it's known whose they are.
      const loading = showLoading('登录中...', { back: 'stays' })
      try {
        const { userId } = await loading.until(retry(readProfile, 2))
        if (token !== this.accessToken) return
        if (String(userId) === this.formerUserId) this.afterLogin(reply, token)
        else {
          await this.closeFormerPages()
          this.openNextStep(reply, token)
        }
        this.formerUserId = null
      } catch (failure) {
        if (token !== this.accessToken) return
        // The pages stay open for the next login, with everything that the user was working on.
        await this.logOut()
        const { hint, msg } = refusalOf(failure) ?? {}
        if (!loading.left) toast(hint || msg || '网络错误,请求超时')
      } finally {
        loading.hide()
      }
    },

    /** Removes everything of the previous user, even the page to open after the login: its query may contain an order or a payment. */
    async closeFormerPages(): Promise<void> {
      bus.emit('user:gone')
      // Without a profile, the my tab would first wait for one and then not open.
      if (!this.hasProfile || (await nav.relaunch('/pages/my/index')) !== 'done') await nav.relaunch('/pages/home/index')
      this.toPath = null
    },

    /**
     * Always sends a new request. Responses may arrive in another order than the requests, so earlier callers also get the result of the
     * latest one. With `isQuiet`, a failure shows no toast.
     */
    getUserInfo(options?: { isQuiet?: boolean }): Promise<UserInfo> {
      const token = this.accessToken
      const request = service.getBaseInfo(options)
      const settle = async (): Promise<UserInfo> => {
        if (profileRequest !== thisRequest) return profileRequest!.answer
        thisRequest.isOver = true
        const { data } = await request
        // After a logout or another login, the response isn't about the current user.
        if (token === this.accessToken) this.setUserInfo(data)
        return data
      }
      const thisRequest = { token, isOver: false, answer: request.then(settle, settle) }
      profileRequest = thisRequest
      return thisRequest.answer
    },

    /** Loads the profile, unless a request for it is already running: then it resolves with the result of that one. */
    awaitUserInfo(): Promise<UserInfo> {
      const isRunning = profileRequest?.isOver === false && profileRequest.token === this.accessToken
      return isRunning ? profileRequest!.answer : this.getUserInfo()
    },

    /** Opens the next step of the login, or the page that the user wanted to open. Does nothing if the user has left the login pages. */
    afterLogin(reply: Partial<LoginReply>, token = ''): void {
      if (!nav.pages().some(({ route }) => loginPages.includes(route))) return
      if (this.openNextStep(reply, token)) return
      if (!this.toPath) setTimeout(() => nav.switchTab('/pages/my/index'), 150)
      else if (isTabBarPage(this.toPath.url)) {
        const path = `/${this.toPath.url}` as PagePath
        setTimeout(() => nav.switchTab(path), 50)
      } else void this.returnToPath(this.toPath)
    },

    /** Opens the page for what the login still needs: a mobile number or an invite code. Returns false if it needs nothing. */
    openNextStep({ needMobile, showBindInviteCode, skipBindInviteCode }: Partial<LoginReply>, token: string): boolean {
      if (!needMobile && !showBindInviteCode) return false
      this.pendingToken = token
      if (needMobile) void nav.push('/pages/login/bind-mobile')
      else void nav.push('/pages/login/code', { skipBindInviteCode: skipBindInviteCode ? '1' : '-1' })
      return true
    },

    async returnToPath({ url, query }: NavigationTarget): Promise<void> {
      const beneath = nav.pages().slice(0, -1)
      const keptIndex = beneath.findLastIndex((page) => !loginOverlayPages.includes(page.route))
      // After a reload, the login pages may be the only open pages.
      const closing = keptIndex < 0 ? nav.switchTab('/pages/home/index') : nav.back(beneath.length - keptIndex, { animation: 'none' })
      if ((await closing) === 'done') await nav.pushOnce(`/${url}` as PagePath, query)
    },

    setUserToken(token: string): void {
      this.accessToken = token
      this.pendingToken = ''
      this.kzHbUrl = ''
      this.logoutInProgress = false
      muteToasts(0)
      bus.emit('session:started')
      setTimeout(() => bus.emit('session:settled', { signedIn: true }), 300)
    },
    setUserCid(cid: string): void {
      this.cid = cid
    },
    setToPath(path: NavigationTarget | null): void {
      this.toPath = path
    },
    setUserInfo(info: UserInfo): void {
      this.userInfo = info
    },
    setIndividualInfo(info: { wechatId?: string; wechatImage?: string }): void {
      this.individualInfo = info
    },
    setKzHbUrl(url: string): void {
      this.kzHbUrl = url
    },

    /** `serverSide` is true if the user signs out. Otherwise the token is no longer valid, or a login was cancelled. */
    async logOut(serverSide = false): Promise<void> {
      if (this.logoutInProgress) return
      this.logoutInProgress = true
      try {
        this.kzHbUrl = ''
        bus.emit('session:ending', { serverSide })
        if (serverSide) {
          service.logout().catch(() => {})
          // Gives the request time to read the access token for its headers, before the token is removed.
          await promiseTimeout(0)
        }
        if (!serverSide && this.accessToken) this.formerUserId ??= String(this.userInfo.userId ?? '')
        this.$patch((state) => Object.assign(state, { accessToken: '', userInfo: {}, individualInfo: {} }))
        bus.emit('session:ended', { serverSide })
        // A login that is in progress keeps its own token and destination.
        const loggingIn = loginPages.includes(nav.topRoute())
        if (!loggingIn) this.$patch({ pendingToken: '', toPath: null })
        if (serverSide) {
          bus.emit('user:gone')
          void nav.switchTab('/pages/home/index')
          setTimeout(() => bus.emit('session:settled', { signedIn: false }), 300)
        } else if (!loggingIn) {
          void nav.pushOnce('/pages/login/index')
          // Otherwise toasts about the page's rejected requests, such as "加载失败", would cover the login page.
          muteToasts(800)
        }
      } finally {
        if (serverSide) this.logoutInProgress = false
        else
          setTimeout(() => {
            this.logoutInProgress = false
          }, 800)
      }
    },

    /**
     * Returns whether the user has authorised a platform. If not, opens the page for that, unless `silent` is true. Without a profile, it
     * always opens the login page.
     */
    isAuth(platform: string, silent = false): boolean {
      if (!('userId' in this.userInfo)) {
        void nav.pushOnce('/pages/login/index')
        return false
      }
      if (!lacksAuth(this.userInfo, platform)) return true
      if (!silent) void nav.pushOnce('/pages/full-screen/auth', { platform }, { animation: 'fade-in' })
      return false
    },

    /**
     * Like `isAuth`, but for taps, which may come right after a login when the profile hasn't loaded yet. The guard then loads the profile
     * instead of opening the login page, and the tap can continue.
     */
    async ensureAuthorised(platform: string): Promise<boolean> {
      if (this.isAuth(platform)) return true
      if (this.hasProfile) return false
      await nav.settled()
      return this.hasProfile && this.isAuth(platform)
    },
  },
  persist: { key: 'userData', paths: ['accessToken', 'userInfo', 'formerUserId'] },
})
