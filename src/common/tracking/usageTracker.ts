import { promiseTimeout } from '@vueuse/core'
import { errorCodes, post, refusalOf } from '@/common/service/client'
import { session } from '@/common/service/session'
import { useUserStore } from '@/store/modules/user'

const USAGE_EVENT_TYPE = { START: '1', HEARTBEAT: '2', HIDE: '3', EXIT: '4' } as const
type UsageEventType = (typeof USAGE_EVENT_TYPE)[keyof typeof USAGE_EVENT_TYPE]

/** The gateway's error codes for an ended usage session and for an expired login. */
const USAGE_ERROR_CODE = { SESSION_EXPIRED: '2600', TOKEN_EXPIRED: errorCodes.loginExpired }

/** Times in ms. */
const USAGE_POLLING = { INTERVAL: 300_000, RETRY_DELAY: 10_000, MAX_RETRY_COUNT: 5 }

interface ReportOptions {
  allowWhenLoggedOut?: boolean
  /** If the response asks for heartbeats, they start when the app is shown again, not now. */
  preventAutoStart?: boolean
  /** Ignores whether the response asks for heartbeats. */
  ignoreResponseState?: boolean
  /** Starts a new session if the current one has expired. The default is true. */
  retryAsStart?: boolean
}
const exitReportOptions: ReportOptions = { preventAutoStart: true, ignoreResponseState: true, retryAsStart: false }

const reportAppLogin = (report: { eventType: UsageEventType; sessionId: string; eventId: string }) =>
  post<{ isEffective?: number | string | null } | null>('/api/user/appLogin/report', report, { isQuiet: true })

const getErrorCode = (error: unknown): string => String(refusalOf(error)?.code)

const generateUniqueId = (prefix: 'S' | 'E'): string =>
  `${prefix}${session.device().deviceId.slice(-32)}${Date.now()}${Math.floor(Math.random() * 10_000)}`

/**
 * Reports to the gateway how long a signed-in user uses the app. The gateway decides whether it
 * wants heartbeats in between.
 */
class UsageTracker {
  /** Empty while there is no session. */
  private sessionId = ''
  private needUsagePolling = false
  private usageTimer: ReturnType<typeof setInterval> | undefined

  private get isLoggedIn(): boolean {
    return useUserStore().hasProfile
  }

  onLogin(): void {
    this.needUsagePolling = false
    this.startSession()
  }

  /**
   * Call this while requests still have the access token. It doesn't wait for the response, because the next
   * login may come before it.
   */
  onLogout(): void {
    // A refused request also ends the "session" of a guest. The gateway would refuse their report, too, and the
    // login page would open again.
    if (this.sessionId)
      void this.reportUsageTime(USAGE_EVENT_TYPE.EXIT, { ...exitReportOptions, allowWhenLoggedOut: true })
    this.resetUsageState()
  }

  onShow(): void {
    if (!this.isLoggedIn) return
    if (!this.sessionId) this.startSession()
    else if (this.needUsagePolling) this.startUsagePolling()
  }

  onHide(): void {
    if (!this.isLoggedIn) return
    void this.reportUsageTime(USAGE_EVENT_TYPE.HIDE, { preventAutoStart: true })
    this.stopUsagePolling()
  }

  onExit(): void {
    if (!this.isLoggedIn) return
    void this.reportUsageTime(USAGE_EVENT_TYPE.EXIT, exitReportOptions)
    this.stopUsagePolling()
  }

  private startSession(): void {
    this.sessionId = generateUniqueId('S')
    void this.reportUsageTime(USAGE_EVENT_TYPE.START)
  }

  private resetUsageState(): void {
    this.stopUsagePolling()
    this.needUsagePolling = false
    this.sessionId = ''
  }

  private startUsagePolling(): void {
    this.stopUsagePolling()
    this.usageTimer = setInterval(() => void this.reportUsageTime(USAGE_EVENT_TYPE.HEARTBEAT), USAGE_POLLING.INTERVAL)
  }

  private stopUsagePolling(): void {
    clearInterval(this.usageTimer)
    this.usageTimer = undefined
  }

  /** Never rejects, because no caller awaits it. */
  private async reportUsageTime(eventType: UsageEventType, options: ReportOptions = {}, retryCount = 0): Promise<void> {
    if (!this.isLoggedIn && !options.allowWhenLoggedOut) return this.stopUsagePolling()
    const { sessionId } = this
    try {
      const { data } = await reportAppLogin({ eventType, sessionId, eventId: generateUniqueId('E') })
      if (!options.ignoreResponseState && sessionId === this.sessionId)
        this.applyEffectiveState(data?.isEffective, options)
    } catch (error) {
      // A failure in an earlier session doesn't affect the current one.
      if (sessionId !== this.sessionId) return
      const code = getErrorCode(error)
      if (USAGE_ERROR_CODE.TOKEN_EXPIRED.includes(code)) this.resetUsageState()
      else if (code === USAGE_ERROR_CODE.SESSION_EXPIRED) await this.handleSessionExpired(options, retryCount)
    }
  }

  /** 0 or null means that the gateway wants heartbeats, 1 that it doesn't. With any other value nothing changes. */
  private applyEffectiveState(
    isEffective: number | string | null | undefined,
    { preventAutoStart }: ReportOptions,
  ): void {
    if (isEffective === null || String(isEffective) === '0') {
      this.needUsagePolling = true
      if (!preventAutoStart && !this.usageTimer) this.startUsagePolling()
    } else if (String(isEffective) === '1') {
      this.needUsagePolling = false
      this.stopUsagePolling()
    }
  }

  private async handleSessionExpired(options: ReportOptions, retryCount: number): Promise<void> {
    this.stopUsagePolling()
    if (options.retryAsStart !== false) {
      const sessionId = generateUniqueId('S')
      this.sessionId = sessionId
      if (retryCount < USAGE_POLLING.MAX_RETRY_COUNT) {
        await promiseTimeout(USAGE_POLLING.RETRY_DELAY)
        if (sessionId === this.sessionId) await this.reportUsageTime(USAGE_EVENT_TYPE.START, options, retryCount + 1)
        return
      }
    }
    this.needUsagePolling = false
  }
}

export const usageTracker = new UsageTracker()
