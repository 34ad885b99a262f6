import { defineStore } from 'pinia'
import { lacksAuth, platformAuthFields } from '@/base/platformAuth'
import type { AllianceType } from '@/base/platforms'
import { expireSession, openNextPage, signIn, signOut, startSession } from '@/common/login/sessionFlow'
import type { LoginReply, UserInfo } from '@/common/service/login'
import * as service from '@/common/service/login'
import { isOn } from '@/common/settings/remoteSetting'
import { openPlatformAuth } from '@/common/user/openPlatformAuth'
import { nav } from '@/router'
import type { NavigationTarget } from '@/router/types'

/** The latest request for the profile. */
let profileRequest: { token: string; isOver: boolean; reply: Promise<UserInfo> } | undefined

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
    /**
     * The token of a login that still needs a mobile number or an invite code. It isn't passed in page queries,
     * which others could see.
     */
    pendingToken: '',
    logoutInProgress: false,
    /**
     * The id of a user whose session has expired and whose pages are still open, '' if it's unknown. Null
     * if there is no such user.
     */
    formerUserId: null as string | null,
  }),
  getters: {
    getUserId: (state) => state.userInfo.userId,
    getUserPhone: (state) => state.userInfo.mobile,
    /** True even before the profile has loaded. Anything that shows data of the user has to wait for `hasProfile`. */
    isLogin: (state) => state.accessToken !== '',
    hasProfile: (state) => Boolean(state.accessToken && state.userInfo.userId),
    /** `hasAuthorised('JD')` only asks. False without a profile, and true for platforms that need no authorisation. */
    hasAuthorised:
      ({ userInfo }) =>
      (platform: string): boolean =>
        'userId' in userInfo && !lacksAuth(userInfo, platform),
    // Other code may rely on these two names, so they stay. New code reads the state itself.
    getToken: (state) => state.accessToken,
    getToPath: (state) => state.toPath,
  },
  actions: {
    /** Signs in with a mobile number and an SMS code or password. */
    async loginByPhone(form: object): Promise<void> {
      const { data } = await service.login({ ...form, cid: this.cid, noDefaultPid: true })
      await signIn(this, data.accessToken, data)
    },

    /** Signs in with the carrier's one-click login or with WeChat. */
    async loginByUnion(form: object): Promise<void> {
      const { data } = await service.unionLogin({ ...form, cid: this.cid, noDefaultPid: true })
      if (isOn(data.needMobile) || isOn(data.showBindInviteCode)) this.afterLogin(data, data.accessToken)
      else await signIn(this, data.accessToken)
    },

    async unionBindMobile(form: object): Promise<void> {
      const token = this.pendingToken
      const { data } = await service.bindMobile({ ...form, accessToken: token })
      if (isOn(data?.showBindInviteCode)) this.afterLogin(data, token)
      else await signIn(this, token)
    },

    /** Enters the invite code as a step of the login. */
    async bindInviteCode(form: { inviteCode: string }): Promise<void> {
      const token = this.pendingToken
      await service.fillInviteCode({ ...form, accessToken: token })
      await signIn(this, token)
    },

    async skipBindInviteCode(): Promise<void> {
      const token = this.pendingToken
      await service.skipInviteCode({ accessToken: token })
      await signIn(this, token)
    },

    async fillInviteCodeAfterLogin({ inviteCode }: { inviteCode: string }): Promise<void> {
      await service.fillInviteCode({ inviteCode })
      // The code has been accepted, even if the profile can't be loaded now.
      await this.getUserInfo().catch(() => {})
    },

    /**
     * Always sends a new request. Responses may arrive in another order than the requests, so earlier callers also get
     * the result of the latest one. With `isQuiet`, a failure shows no toast.
     */
    getUserInfo(options?: { isQuiet?: boolean }): Promise<UserInfo> {
      const token = this.accessToken
      const request = service.getBaseInfo(options)
      const settle = async (): Promise<UserInfo> => {
        // A newer request has been sent in the meantime.
        if (profileRequest !== thisRequest) return profileRequest!.reply
        thisRequest.isOver = true
        const { data } = await request
        // After a logout or another login, the response isn't about the current user.
        if (token === this.accessToken) this.setUserInfo(data)
        return data
      }
      const thisRequest = { token, isOver: false, reply: request.then(settle, settle) }
      profileRequest = thisRequest
      return thisRequest.reply
    },

    /** Loads the profile, unless a request for it is already running: then it resolves with the result of that one. */
    awaitUserInfo(): Promise<UserInfo> {
      const isRunning = profileRequest?.isOver === false && profileRequest.token === this.accessToken
      return isRunning ? profileRequest!.reply : this.getUserInfo()
    },

    /** Continues after a login: see `openNextPage`. */
    afterLogin(reply: Partial<LoginReply>, token = ''): void {
      openNextPage(this, reply, token)
    },

    /** `serverSide` is true if the user signs out. Otherwise the access token is no longer valid. */
    async logOut(serverSide = false): Promise<void> {
      if (serverSide) await signOut(this)
      else expireSession(this)
    },

    setUserToken(token: string): void {
      startSession(this, token)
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

    /**
     * Despite its name, this opens a page if the answer is no: the one to authorise the platform, unless `silent` is
     * true, or the login page if there is no profile. Call `hasAuthorised` or `ensureAuthorised` instead.
     */
    isAuth(platform: string, silent = false): boolean {
      if (this.hasAuthorised(platform)) return true
      if (!('userId' in this.userInfo)) void nav.pushOnce('/pages/login/index')
      else if (!silent) void openPlatformAuth(platform as AllianceType)
      return false
    },

    /**
     * For taps that need a platform's authorisation, or with '' only a login. Resolves with whether the tap can
     * continue. If it can't, the page for what is missing opens.
     */
    async ensureAuthorised(platform: string): Promise<boolean> {
      if (this.isAuth(platform)) return true
      if (this.hasProfile) return false
      // Right after a login, the profile may not have loaded yet. The guard then loads it instead of
      // opening the login page.
      await nav.settled()
      return this.hasProfile && this.isAuth(platform)
    },

    /**
     * Like `ensureAuthorised`, for all platforms that need an authorisation. Opens the page for the
     * first one that is missing.
     */
    async ensureAllPlatformsAuthorised(): Promise<boolean> {
      for (const platform of Object.keys(platformAuthFields)) {
        if (!(await this.ensureAuthorised(platform))) return false
      }
      return true
    },
  },
  persist: { key: 'userData', paths: ['accessToken', 'userInfo', 'formerUserId'] },
})
