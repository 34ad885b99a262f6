/**
 * What the sample gateway remembers while it runs. This file imports nothing, so that saving another one doesn't lose it.
 */

/** A state that a test or the address of the running sample puts the gateway into. */
export interface SampleState {
  /** The token that the app holds has expired; signing in again ends this. */
  tokenExpired: boolean
  /** Platforms that the user has not authorised: TAOBAO, PDD, VIP, JD. Authorising one takes it out. */
  refusedPlatforms: string[]
  /** Every connection is cut. */
  offline: boolean
  /** Milliseconds that each answer takes longer. `[80, 1200]`: each path has its own time between these, the same at each visit. */
  delay: number | [least: number, most: number]
  /** Paths whose lists are empty. */
  emptyLists: string[]
  /** Every list is null. */
  nullLists: boolean
  /** The details of goods, orders and gift-money campaigns have null for what the app knows from a list or its own question. */
  briefDetails: boolean
  /** Numbers come as text, true and false as 1 and 0: a gateway may send both. */
  otherKinds: boolean
  /** Failures by path: a code, or what the envelope's error (or the HTTP status) shall be. */
  failures: Record<string, number | { code?: number | string; msg?: string; hint?: string; status?: number }>
  /** Paths of requests that are carried out, but whose answer never arrives. */
  lostAnswers: string[]
  /** Signing in goes on to these steps. */
  needMobile: boolean
  /** The user has no inviter yet. */
  showBindInviteCode: boolean
  /** The hosted WeChat of the cloud device isn't logged in. */
  wechatOffline: boolean
  /**
   * Fields that his cloud device gets at its next look: `{ expiredTime: null, wxNickname: null, online: 0 }`, never rented;
   * `{ online: 0 }`, logged out; `{ onlineTime: 3600 }`, too early to post.
   */
  cloudDevice: Record<string, unknown>
  /** How its WeChat logs in: by relay, not by server; first a region; by a push to the last phone; with a check by WeChat. */
  cloudLogin: { isRelayed?: boolean; asksRegion?: boolean; pushes?: boolean; verifies?: boolean }
  /** The user's cloud devices know follow tasks with several sources. */
  severalSources: boolean
  /** The group in which the cloud device answers questions has been activated. */
  answerGroup: boolean
  /** What the version check offers: { isForceUpdate: 1, isForce: 1, content: '…' }. */
  update: { isForceUpdate?: 0 | 1; isHotFix?: 0 | 1; isForce?: 0 | 1 | '1'; content?: string; url?: string }
  /** The app-check switches, such as { myFlag: true, orderFlag: true }: pages then speak softly of the user's downline. */
  emergencyFlags: { myFlag?: boolean; orderFlag?: boolean; notifyFlag?: boolean }
  /** The home tab has popups, one for each kind of jump; or those that are given. */
  popups: boolean | object[]
  /** Whoever isn't signed in is shown around the home page, each time that he comes there. */
  guide: boolean
  /** Values of remote parameters, by key. */
  parameters: Record<string, unknown>
  /** Fields of the user's profile that differ, such as { levelId: 3 }. */
  user: Record<string, unknown>
  /** The user has had the subsidy that new users get once. */
  subsidyIsUsed: boolean
  /** Fields of the identity in whose name he gets his money, such as { identityType: 3 }, a company's. */
  identity: Record<string, unknown>
  /** What else holds for withdrawals, such as { withdrawIdentityAuthEnable: 1 }: they ask for no identity. */
  withdrawConfig: Record<string, unknown>
  /**
   * Fields of the account that his money goes to, or of its limits: `{ exist: 1 }` where none is bound, `{ balance: 0 }`,
   * `{ minAmount: 100 }`. `{ isAnswerLost: true }`: a withdrawal goes through, but the app never hears of it.
   */
  withdrawal: Record<string, unknown>
  /** No money is paid out, and a notice says so. */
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
  otherKinds: false,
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
  /** Changes the given states, the others stay: `sample.set({ tokenExpired: true })`. */
  set(changes: Partial<SampleState>): void {
    Object.assign(current, changes)
  },
  /** Back to normal; what was remembered (collected goods, orders …) is forgotten. */
  reset(): void {
    current = normal()
    memory.clear()
  },
}

/** What one browser was opened with (`?sample={…}`), on top of the normal state. */
export const stateFrom = (json: string): SampleState => {
  try {
    return { ...normal(), ...JSON.parse(json) }
  } catch {
    console.error(`The sample's state is no JSON: ${json}`)
    return normal()
  }
}

/** Something that requests change and later requests read; `first` gives its first value: `remember('footprints', () => new Map())`. */
export const remember = <T>(name: string, first: () => T): T => {
  if (!memory.has(name)) memory.set(name, first())
  return memory.get(name) as T
}
