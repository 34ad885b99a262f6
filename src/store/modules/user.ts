import { promiseTimeout } from '@vueuse/core'
import { defineStore } from 'pinia'
import { bus } from '@/base/bus'
import { insist } from '@/base/insist'
import { lacksAuth } from '@/base/platformAuth'
import { within } from '@/base/timeLimit'
import { refusalOf } from '@/common/service/client'
import type { LoginReply, UserInfo } from '@/common/service/login'
import * as service from '@/common/service/login'
import { holdToasts, nav, showLoading, toast } from '@/router'
import { isTabBarPage, loginOverlayPages, loginPages } from '@/router/pageLists'
import type { PagePath } from '@/router/pageTable'
import { pushOnce } from '@/router/pushOnce'
import type { NavigationTarget } from '@/router/types'

/** The newest request for the profile. */
let profileRequest: { token: string; isOver: boolean; answer: Promise<UserInfo> } | undefined

export const useUserStore = defineStore('user', {
  state: () => ({
    /** Empty when signed out. */
    accessToken: '',
    /** The push client's id. */
    cid: '',
    /** Where to go on after a login. */
    toPath: null as NavigationTarget | null,
    userInfo: {} as UserInfo,
    /** The contact of the user's inviter. */
    individualInfo: {} as { wechatId?: string; wechatImage?: string },
    /** The link of the red-packet page, once it is built. */
    kzHbUrl: '',
    /** The token of a login that still asks for a mobile number or an invite code. Only here: an address would be seen by others. */
    pendingToken: '',
    logoutInProgress: false,
    /** Whose session has expired: the open pages are still his. Empty when his profile was never read, null when there is none. */
    formerUserId: null as string | null,
  }),
  getters: {
    getToken: (state) => state.accessToken,
    getUserId: (state) => state.userInfo.userId,
    getUserPhone: (state) => state.userInfo.mobile,
    /** The profile may still be on its way: what shows something of the user waits for `hasProfile`. */
    isLogin: (state) => state.accessToken !== '',
    hasProfile: (state) => Boolean(state.accessToken && state.userInfo.userId),
    getToPath: (state) => state.toPath,
  },
  actions: {
    /** By SMS code or password. */
    async loginByPhone(form: object): Promise<void> {
      const { data } = await service.login({ ...form, cid: this.cid, noDefaultPid: true })
      await this.enter(data.accessToken, data)
    },

    /** By the carrier's one-click login or WeChat. */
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

    /** As a step of the login. */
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
      // The code is bound, also when the profile can't be read now.
      await this.getUserInfo().catch(() => {})
    },

    completeLogin(token: string): Promise<void> {
      return this.enter(token, {})
    },

    /** Signs in, and leads on: at once, unless somebody's pages are open whose session has expired. */
    async enter(token: string, reply: Partial<LoginReply>): Promise<void> {
      this.setUserToken(token)
      const readProfile = async () => {
        // Who has given up isn't asked for again: without a token, the answer would open the login page.
        if (token !== this.accessToken) throw { errMsg: 'login:over' }
        return within(8000, 'PROFILE_TOO_LATE', this.getUserInfo({ isQuiet: true }))
      }
      if (this.formerUserId === null) {
        this.afterLogin(reply, token)
        // He is signed in without it, too: the guard reads it when he needs it.
        await insist(readProfile, 2).catch(() => {})
        return
      }
      // Nobody uses these pages before it is known whose they are.
      const loading = showLoading('登录中...', { back: 'stays' })
      try {
        const { userId } = await loading.until(insist(readProfile, 2))
        if (token !== this.accessToken) return
        if (String(userId) === this.formerUserId) this.afterLogin(reply, token)
        else {
          await this.closeFormerPages()
          this.openNextStep(reply, token)
        }
        this.formerUserId = null
      } catch (failure) {
        if (token !== this.accessToken) return
        // They stay for the next login, with all that he was making there.
        await this.logOut()
        const { hint, msg } = refusalOf(failure) ?? {}
        if (!loading.left) toast(hint || msg || '网络错误,请求超时')
      } finally {
        loading.hide()
      }
    },

    /** Another user finds nothing of the former one, not even the page that was wanted: its query can name an order or a payment. */
    async closeFormerPages(): Promise<void> {
      bus.emit('user:gone')
      // Without a profile the my tab doesn't open, and would first wait for one.
      if (!this.hasProfile || (await nav.relaunch('/pages/my/index')) !== 'done') await nav.relaunch('/pages/home/index')
      this.toPath = null
    },

    /** Always asks anew. Answers may overtake each other: whoever asked before gets the newest one, too. `isQuiet`: nobody waits for it. */
    getUserInfo(options?: { isQuiet?: boolean }): Promise<UserInfo> {
      const token = this.accessToken
      const request = service.getBaseInfo(options)
      const settle = async (): Promise<UserInfo> => {
        if (profileRequest !== mine) return profileRequest!.answer
        mine.isOver = true
        const { data } = await request
        // The answer may come after a logout or another login, and is not that user's.
        if (token === this.accessToken) this.setUserInfo(data)
        return data
      }
      const mine = { token, isOver: false, answer: request.then(settle, settle) }
      profileRequest = mine
      return mine.answer
    },

    /** For who merely needs a profile: one that is on its way is enough. */
    awaitUserInfo(): Promise<UserInfo> {
      const isUnderWay = profileRequest?.isOver === false && profileRequest.token === this.accessToken
      return isUnderWay ? profileRequest!.answer : this.getUserInfo()
    },

    /** Leads to the next step of the login, or back to where the user wanted to go. Who has left the login meanwhile stays where he is. */
    afterLogin(reply: Partial<LoginReply>, token = ''): void {
      if (!nav.pages().some(({ route }) => loginPages.includes(route))) return
      if (this.openNextStep(reply, token)) return
      if (!this.toPath) setTimeout(() => nav.switchTab('/pages/my/index'), 150)
      else if (isTabBarPage(this.toPath.url)) {
        const path = `/${this.toPath.url}` as PagePath
        setTimeout(() => nav.switchTab(path), 50)
      } else void this.returnToPath(this.toPath)
    },

    /** What a login still asks for, if anything. */
    openNextStep({ needMobile, showBindInviteCode, skipBindInviteCode }: Partial<LoginReply>, token: string): boolean {
      if (!needMobile && !showBindInviteCode) return false
      this.pendingToken = token
      if (needMobile) void nav.push('/pages/login/bind-mobile')
      else void nav.push('/pages/login/code', { skipBindInviteCode: skipBindInviteCode ? '1' : '-1' })
      return true
    },

    async returnToPath({ url, query }: NavigationTarget): Promise<void> {
      const beneath = nav.pages().slice(0, -1)
      const kept = beneath.findLastIndex((page) => !loginOverlayPages.includes(page.route))
      // After a reload the login pages can be all there is.
      const left = kept < 0 ? nav.switchTab('/pages/home/index') : nav.back(beneath.length - kept, { animation: 'none' })
      if ((await left) === 'done') await pushOnce(`/${url}` as PagePath, query)
    },

    setUserToken(token: string): void {
      this.accessToken = token
      this.pendingToken = ''
      this.kzHbUrl = ''
      this.logoutInProgress = false
      holdToasts(0)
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

    /** `serverSide`: the user signs out; otherwise the gateway no longer accepts the token. */
    async logOut(serverSide = false): Promise<void> {
      if (this.logoutInProgress) return
      this.logoutInProgress = true
      try {
        this.kzHbUrl = ''
        bus.emit('session:ending', { serverSide })
        if (serverSide) {
          service.logout().catch(() => {})
          // The request takes its headers, the access token among them, before the token is gone.
          await promiseTimeout(0)
        }
        if (!serverSide && this.accessToken) this.formerUserId ??= String(this.userInfo.userId ?? '')
        this.$patch((state) => Object.assign(state, { accessToken: '', userInfo: {}, individualInfo: {} }))
        bus.emit('session:ended', { serverSide })
        // A login that is under way goes on with its own token and destination.
        const loggingIn = loginPages.includes(nav.topRoute())
        if (!loggingIn) this.$patch({ pendingToken: '', toPath: null })
        if (serverSide) {
          bus.emit('user:gone')
          void nav.switchTab('/pages/home/index')
          setTimeout(() => bus.emit('session:settled', { signedIn: false }), 300)
        } else if (!loggingIn) {
          void pushOnce('/pages/login/index')
          // What the page makes of its refused requests, such as "加载失败", would lie over the login.
          holdToasts(800)
        }
      } finally {
        if (serverSide) this.logoutInProgress = false
        else
          setTimeout(() => {
            this.logoutInProgress = false
          }, 800)
      }
    },

    /** Whether the user has authorised a platform. When not, the page for that opens, unless `silent`; without a user the login page does. */
    isAuth(platform: string, silent = false): boolean {
      if (!('userId' in this.userInfo)) {
        void pushOnce('/pages/login/index')
        return false
      }
      if (!lacksAuth(this.userInfo, platform)) return true
      if (!silent) void pushOnce('/pages/full-screen/auth', { platform }, { animation: 'fade-in' })
      return false
    },

    /**
     * The same for a tap: who comes from the login can be faster than his profile. The guard then waits for that in place of another login,
     * and he goes on.
     */
    async isAuthorised(platform: string): Promise<boolean> {
      if (this.isAuth(platform)) return true
      if (this.hasProfile) return false
      await nav.settled()
      return this.hasProfile && this.isAuth(platform)
    },
  },
  persist: { key: 'userData', paths: ['accessToken', 'userInfo', 'formerUserId'] },
})
