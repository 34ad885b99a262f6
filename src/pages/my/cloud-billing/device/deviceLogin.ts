import { promiseTimeout } from '@vueuse/core'
import { reactive } from 'vue'
import { latest } from '@/common/answers/latest'

/** A code to scan, or without an image a question that waits on the phone that has logged in last. */
export interface LoginCode {
  uuid: string
  /** A PNG in Base64. */
  image?: string
}

export interface LoginStatus {
  /** WeChat wants to check the user on this web page first. */
  authUrl?: string
  uuid?: string
  avatar?: string
  nickname?: string
  /** Absent or 0 once the code has run out. */
  expiredTime?: number | string | null
  /** 1 scanned, 2 accepted, 4 refused. */
  status?: number | string
  extNotifyData?: { type?: number | string } | null
}

/** 'restart': the gateway wants to begin again, with a code. */
type Ended = 'restart' | 'expired'

/** What the two ways to log in do each in their own manner. */
export interface LoginFlow {
  start(isForced: boolean): Promise<LoginCode | Ended>
  /** Quiet: the user has been told already that it doesn't work. */
  check(uuid: string, isQuiet: boolean): Promise<LoginStatus | Ended>
  /** 'again': in a moment. A text is for the user. */
  confirm(uuid: string): Promise<'done' | 'again' | Ended | { say: string }>
  /** The service may look for the user's phone in its local network. */
  lan?: { begin(): void; report(uuid: string): void; end(): void }
}

interface Surroundings {
  /** Shows WeChat's web page until it is closed, if it is still wanted once it can open. Answers whether it could. */
  verify(url: string, isWanted: () => boolean): Promise<boolean>
  endVerification(): void
  /** Asks how the device stands: is its WeChat online? */
  isOnline(): Promise<boolean>
  say(text: string): void
}

const interval = 5000
const blank = () => ({ image: '', isPush: false, isScanned: false, isExpired: false, avatar: '', nickname: '' })

/** Leads the user from the code to the device that is online. One step follows the other; what belongs to an earlier code is dropped. */
export function deviceLogin({ verify, endVerification, isOnline, say }: Surroundings) {
  const view = reactive({ isOpen: false, isStarting: false, ...blank() })
  const askAnew = latest()
  let flow: LoginFlow
  let isForced = false
  let hasRestarted = false
  let isAway = false
  let interrupt = () => {}

  /** Waits for this, or until something happens that makes the waiting pointless. */
  const until = <T>(work: Promise<T>): Promise<T | undefined> =>
    Promise.race([
      work,
      new Promise<undefined>((done) => {
        interrupt = () => done(undefined)
      }),
    ])

  function close(): void {
    askAnew()
    interrupt()
    endVerification()
    flow?.lan?.end()
    view.isOpen = view.isStarting = isForced = hasRestarted = false
  }

  function expire(): void {
    view.isExpired = true
    view.isScanned = false
  }

  async function getCode(): Promise<void> {
    const isLatest = askAnew()
    interrupt()
    view.isStarting = true
    const code = await flow.start(isForced).catch(() => 'expired' as const)
    if (!isLatest()) return
    view.isStarting = false
    if (code === 'expired') return expire()
    if (code === 'restart') return restart()
    Object.assign(view, blank(), { image: code.image ?? '', isPush: !code.image })
    flow.lan?.begin()
    void follow(code.uuid, isLatest)
  }

  /** Once. Who is sent back a second time in a row would go round for ever. */
  function restart(): void | Promise<void> {
    if (hasRestarted) return expire()
    hasRestarted = isForced = true
    return getCode()
  }

  async function follow(code: string, isLatest: () => boolean): Promise<void> {
    let uuid = code
    let hasFailed = false
    /** Who closes WeChat's page reaches the dialog before it comes back. */
    let verifyFrom = 0
    let hasFailedToOpen = false
    while (isLatest()) {
      if (isAway) {
        await until(new Promise(() => {}))
        continue
      }
      const status: LoginStatus | Ended | 'failed' | undefined = await until(flow.check(uuid, hasFailed).catch(() => 'failed' as const))
      if (!isLatest()) return
      // The user has left or come back, and the answer may never arrive.
      if (!status) continue
      if (status === 'expired') return expire()
      if (status === 'restart') return restart()
      hasFailed = status === 'failed'
      if (status !== 'failed') {
        hasRestarted = false
        if (!status.authUrl) {
          uuid = status.uuid || uuid
          if (take(status, uuid)) return confirm(uuid, isLatest)
          if (view.isExpired) return
        } else if (Date.now() >= verifyFrom) {
          const hasOpened = await verify(status.authUrl, () => isLatest() && !isAway)
          if (!isLatest()) return
          // Tried once more: a request may have got lost. Then the user needs another code.
          if (!hasOpened && hasFailedToOpen) return expire()
          hasFailedToOpen = !hasOpened
          verifyFrom = Date.now() + interval
          if (hasOpened) continue
        }
      }
      await until(promiseTimeout(interval))
    }
  }

  /** Answers whether the user has accepted on his phone. */
  function take({ avatar, nickname, expiredTime, status, extNotifyData }: LoginStatus, uuid: string): boolean {
    const step = Number(status)
    Object.assign(view, { avatar: avatar ?? '', nickname: nickname ?? '', isExpired: false })
    if (step === 1) view.isScanned = true
    if (step === 4) view.isScanned = false
    if (step === 1 && Number(extNotifyData?.type) === 11) flow.lan?.report(uuid)
    if (step !== 2 && (!expiredTime || expiredTime === '0')) expire()
    return step === 2
  }

  /** Goes on while the user looks elsewhere: it may have logged the device in. */
  async function confirm(uuid: string, isLatest: () => boolean): Promise<void> {
    while (isLatest()) {
      const result = await flow.confirm(uuid).catch(() => undefined)
      // Closed too early to have seen the device online.
      if (!isLatest()) return void (await isOnline())
      if (result === 'done') return finish()
      if (result === 'restart') return restart()
      if (result === 'again') {
        await until(promiseTimeout(1000))
        continue
      }
      // The answer was lost: the device knows.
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

  /** Asks for another code. Forced once, a code comes each time until the dialog closes, never a push. */
  function renew(force = false): Promise<void> {
    isForced ||= force
    hasRestarted = false
    return getCode()
  }

  return {
    view,
    /** Opens the dialog. Done once the code is there, or isn't. */
    open(by: LoginFlow, force = false): Promise<void> {
      if (!view.isOpen) Object.assign(view, blank(), { isOpen: true })
      flow = by
      return renew(force)
    },
    renew,
    close,
    /** Closes the dialog, and asks how the device stands now. */
    finish,
    /** The user looks at another page or app. */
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
