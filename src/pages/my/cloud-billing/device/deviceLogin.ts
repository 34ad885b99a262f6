import { promiseTimeout } from '@vueuse/core'
import { reactive } from 'vue'
import { trackLatestRequest } from '@/common/requests/trackLatestRequest'

/** A QR code to scan. Without an image, the user confirms the login on the phone that logged in last instead. */
export interface LoginCode {
  uuid: string
  /** A PNG in Base64. */
  image?: string
}

export interface LoginStatus {
  /** If set, the user has to pass WeChat's verification on this web page first. */
  authUrl?: string
  uuid?: string
  avatar?: string
  nickname?: string
  /** Missing or 0 once the code has expired. */
  expiredTime?: number | string | null
  /** 1: scanned, 2: accepted, 4: refused. */
  status?: number | string
  extNotifyData?: { type?: number | string } | null
}

/** 'restart': the gateway requires a new login with a QR code. */
type Ended = 'restart' | 'expired'

/** The requests of a login. `loginFlows.ts` has the two implementations: by relay and by server. */
export interface LoginFlow {
  start(isForced: boolean): Promise<LoginCode | Ended>
  /** With `isQuiet`, errors aren't shown, because the user has already seen one. */
  check(uuid: string, isQuiet: boolean): Promise<LoginStatus | Ended>
  /** 'again': has to be repeated in a moment. `say` is a message for the user. */
  confirm(uuid: string): Promise<'done' | 'again' | Ended | { say: string }>
  /** Lets the service find the user's phone in its local network. Only the login by server uses this. */
  lan?: { begin(): void; report(uuid: string): void; end(): void }
}

interface LoginCallbacks {
  /**
   * Shows WeChat's page, unless `isWanted` returns false once it can open. Resolves when it is closed, or
   * with false if it can't open.
   */
  verify(url: string, isWanted: () => boolean): Promise<boolean>
  endVerification(): void
  /** Loads the device, and resolves with whether its WeChat is online. */
  isOnline(): Promise<boolean>
  say(text: string): void
}

const interval = 5000
const blank = () => ({ image: '', isPush: false, isScanned: false, isExpired: false, avatar: '', nickname: '' })

/**
 * Runs the login until the device is online. `view` is the state of the dialog. Responses that belong to an
 * earlier code are ignored.
 */
export function deviceLogin({ verify, endVerification, isOnline, say }: LoginCallbacks) {
  const view = reactive({ isOpen: false, isStarting: false, ...blank() })
  const requests = trackLatestRequest()
  let flow: LoginFlow
  let isForced = false
  let hasRestarted = false
  let isAway = false
  let interrupt = () => {}

  /** Resolves with the result of `work`, or with undefined as soon as `interrupt` is called. */
  const until = <T>(work: Promise<T>): Promise<T | undefined> =>
    Promise.race([
      work,
      new Promise<undefined>((done) => {
        interrupt = () => done(undefined)
      }),
    ])

  const untilInterrupted = (): Promise<unknown> => until(new Promise(() => {}))

  function close(): void {
    requests.cancel()
    interrupt()
    endVerification()
    flow?.lan?.end()
    view.isOpen = false
    view.isStarting = false
    isForced = false
    hasRestarted = false
  }

  function expire(): void {
    view.isExpired = true
    view.isScanned = false
  }

  async function getCode(): Promise<void> {
    const isLatest = requests.start()
    interrupt()
    view.isStarting = true
    const code = await flow.start(isForced).catch(() => 'expired' as const)
    if (!isLatest()) return
    view.isStarting = false
    if (code === 'expired') return expire()
    if (code === 'restart') return restart()
    Object.assign(view, blank(), { image: code.image ?? '', isPush: !code.image })
    flow.lan?.begin()
    void pollStatus(code.uuid, isLatest)
  }

  /** Restarts only once in a row. Otherwise a gateway that always requires it would cause an endless loop. */
  function restart(): void | Promise<void> {
    if (hasRestarted) return expire()
    hasRestarted = true
    isForced = true
    return getCode()
  }

  async function pollStatus(code: string, isLatest: () => boolean): Promise<void> {
    let uuid = code
    let hasFailed = false
    // WeChat's page doesn't open again before this time, so that a user who has closed it can use the dialog.
    let verifyFrom = 0
    let hasFailedToOpen = false
    while (isLatest()) {
      if (isAway) {
        await untilInterrupted()
        continue
      }
      const status: LoginStatus | Ended | 'failed' | undefined = await until(
        flow.check(uuid, hasFailed).catch(() => 'failed' as const),
      )
      if (!isLatest()) return
      // The check was interrupted because the user has left or returned. Its response may never arrive.
      if (!status) continue
      if (status === 'expired') return expire()
      if (status === 'restart') return restart()
      hasFailed = status === 'failed'
      if (status !== 'failed') {
        hasRestarted = false
        if (!status.authUrl) {
          uuid = status.uuid || uuid
          if (applyStatus(status, uuid)) return confirm(uuid, isLatest)
          if (view.isExpired) return
        } else if (Date.now() >= verifyFrom) {
          const hasOpened = await verify(status.authUrl, () => isLatest() && !isAway)
          if (!isLatest()) return
          // The page is tried twice, because a request may have been lost. After that the user needs a new code.
          if (!hasOpened && hasFailedToOpen) return expire()
          hasFailedToOpen = !hasOpened
          verifyFrom = Date.now() + interval
          if (hasOpened) continue
        }
      }
      await until(promiseTimeout(interval))
    }
  }

  /** Updates the dialog, and returns whether the user has accepted the login on their phone. */
  function applyStatus({ avatar, nickname, expiredTime, status, extNotifyData }: LoginStatus, uuid: string): boolean {
    const step = Number(status)
    Object.assign(view, { avatar: avatar ?? '', nickname: nickname ?? '', isExpired: false })
    if (step === 1) view.isScanned = true
    if (step === 4) view.isScanned = false
    if (step === 1 && Number(extNotifyData?.type) === 11) flow.lan?.report(uuid)
    if (step !== 2 && (!expiredTime || expiredTime === '0')) expire()
    return step === 2
  }

  /**
   * Runs the last step. Continues while the user is on another page, because the request may already
   * have logged the device in.
   */
  async function confirm(uuid: string, isLatest: () => boolean): Promise<void> {
    while (isLatest()) {
      const result = await flow.confirm(uuid).catch(() => undefined)
      // The dialog was closed before the response arrived. The device may be online by now, so it is loaded again.
      if (!isLatest()) {
        await isOnline()
        return
      }
      if (result === 'done') return finish()
      if (result === 'restart') return restart()
      if (result === 'again') {
        await until(promiseTimeout(1000))
        continue
      }
      // Without a response, the state of the device shows whether the login has worked.
      const isDone = !result && (await isOnline())
      if (!isLatest()) return
      if (isDone) return close()
      if (typeof result === 'object') say(result.say)
      return expire()
    }
  }

  async function finish(): Promise<void> {
    close()
    await isOnline()
  }

  /**
   * Requests a new code. Once called with `force`, it is always a QR code until the dialog closes, never a
   * confirmation on the phone.
   */
  function renew(force = false): Promise<void> {
    isForced ||= force
    hasRestarted = false
    return getCode()
  }

  return {
    view,
    /** Opens the dialog. Resolves once the code has loaded or failed to load. */
    open(newFlow: LoginFlow, force = false): Promise<void> {
      if (!view.isOpen) Object.assign(view, blank(), { isOpen: true })
      flow = newFlow
      return renew(force)
    },
    renew,
    close,
    /** Closes the dialog and loads the device again. */
    finish,
    /** Pauses the status checks while the user is on another page or in another app. */
    hide(): void {
      isAway = true
      interrupt()
    },
    show(): void {
      isAway = false
      interrupt()
    },
  }
}
