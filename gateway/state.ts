/**
 * The state and the memory of the running sample gateway. This file imports nothing. Otherwise, saving another file
 * would also reload this one, and everything would be forgotten.
 */

/** The state that a test, or the address of the running sample, can give to the gateway. */
export interface SampleState {
  /** The app's token has expired. A new login ends this. */
  tokenExpired: boolean
  /**
   * The platforms that the user hasn't authorised: TAOBAO, PDD, VIP, JD. Authorising a platform removes it from here.
   */
  refusedPlatforms: string[]
  /** Every connection fails. */
  offline: boolean
  /**
   * Delays each response by this many ms. With `[80, 1200]`, each path has its own delay within this range,
   * which is always the same.
   */
  delay: number | [least: number, most: number]
  /** Paths of requests that return empty lists. */
  emptyLists: string[]
  /** All lists are null. */
  nullLists: boolean
  /**
   * Details of goods, orders and gift money campaigns contain null for what the app already knows from a list
   * or from its own request.
   */
  briefDetails: boolean
  /** Numbers are sent as texts, and booleans as 1 and 0. A real gateway may send either. */
  numbersAsText: boolean
  /** Failures by path: an error code, or the fields of the response's error. `status` is the HTTP status. */
  failures: Record<string, number | { code?: number | string; msg?: string; hint?: string; status?: number }>
  /** Paths of requests that are carried out, but whose response never arrives. */
  lostAnswers: string[]
  /** The login continues with entering a mobile number. */
  needMobile: boolean
  /** The user has no inviter yet, so the login asks for an invite code. */
  showBindInviteCode: boolean
  /** The hosted WeChat account of the cloud device isn't logged in. */
  wechatOffline: boolean
  /**
   * Fields that the cloud device gets with its next request. `{ expiredTime: null, wxNickname: null, online: 0 }`: it
   * was never rented. `{ online: 0 }`: it is logged out. `{ onlineTime: 3600 }`: it is too early to post.
   */
  cloudDevice: Record<string, unknown>
  /**
   * How the cloud device logs in to WeChat: through the relay instead of the server; after choosing a region; by asking
   * the last phone; with a security check.
   */
  cloudLogin: { isRelayed?: boolean; asksRegion?: boolean; pushes?: boolean; verifies?: boolean }
  /** The user's cloud devices support follow tasks with several sources. */
  severalSources: boolean
  /** The group in which the cloud device answers questions has been activated. */
  answerGroup: boolean
  /** The response of the version check: { isForceUpdate: 1, isForce: 1, content: '…' }. */
  update: { isForceUpdate?: 0 | 1; isHotFix?: 0 | 1; isForce?: 0 | 1 | '1'; content?: string; url?: string }
  /**
   * The switches of the app check, such as { myFlag: true }. With them, pages use more careful
   * words for the user's team.
   */
  emergencyFlags: { myFlag?: boolean; orderFlag?: boolean; notifyFlag?: boolean }
  /** The home tab shows popups: one for each kind of jump, or the given ones. */
  popups: boolean | object[]
  /** Users who aren't signed in see the guide each time they open the home page. */
  guide: boolean
  /** Values of remote parameters, by key. */
  parameters: Record<string, unknown>
  /** Fields that differ in the user's profile, such as { levelId: 3 }. */
  user: Record<string, unknown>
  /** The user has already used the subsidy that new users get once. */
  subsidyIsUsed: boolean
  /** Fields of the identity in whose name the user receives money, such as { identityType: 3 } for a company. */
  identity: Record<string, unknown>
  /**
   * Other settings for withdrawals, such as { withdrawIdentityAuthEnable: 1 }, with which they
   * require no identity check.
   */
  withdrawConfig: Record<string, unknown>
  /**
   * Fields of the account that receives the money, or of its limits: `{ exist: 1 }` if there is no account,
   * `{ balance: 0 }`, `{ minAmount: 100 }`. With `{ isAnswerLost: true }` a withdrawal succeeds, but the app
   * never gets the response.
   */
  withdrawal: Record<string, unknown>
  /** Withdrawals are paused, and a notice says so. */
  holiday: boolean
}

const normal = (): SampleState => ({
  tokenExpired: false,
  refusedPlatforms: [],
  offline: false,
  delay: 0,
  emptyLists: [],
  nullLists: false,
  briefDetails: false,
  numbersAsText: false,
  failures: {},
  lostAnswers: [],
  needMobile: false,
  showBindInviteCode: false,
  wechatOffline: false,
  cloudDevice: {},
  cloudLogin: {},
  severalSources: false,
  answerGroup: true,
  update: {},
  emergencyFlags: {},
  popups: false,
  guide: false,
  parameters: {},
  user: {},
  subsidyIsUsed: false,
  identity: {},
  withdrawConfig: {},
  withdrawal: {},
  holiday: false,
})

let current = normal()
const memory = new Map<string, unknown>()

export const sample = {
  get state(): SampleState {
    return current
  },
  /** Changes the given fields and keeps all others: `sample.set({ tokenExpired: true })`. */
  set(changes: Partial<SampleState>): void {
    Object.assign(current, changes)
  },
  /** Restores the normal state, and forgets everything that was remembered, such as collected goods and orders. */
  reset(): void {
    current = normal()
    memory.clear()
  },
}

/** Returns the state for a browser that was opened with `?sample={…}`. All other fields have their normal values. */
export const stateFrom = (json: string): SampleState => {
  try {
    return { ...normal(), ...JSON.parse(json) }
  } catch {
    console.error(`The state of the sample gateway isn't valid JSON: ${json}`)
    return normal()
  }
}

/** Stores a value for later requests. `first` creates the initial value: `remember('footprints', () => new Map())`. */
export const remember = <T>(name: string, first: () => T): T => {
  if (!memory.has(name)) memory.set(name, first())
  return memory.get(name) as T
}
