/**
 * What the browser's versions of the phone's capabilities answer. The defaults are as near to the truth as a browser comes.
 * A test says `setStandIns({ system: 'ios' })`; a developer writes `?standIns={"system":"ios"}` into the address, or calls
 * setStandIns in the browser's console, which also brings events: a lost network, a push, a link of the app's scheme.
 */
export interface StandIns {
  system: 'android' | 'ios' | 'harmonyos'
  /** Empty: a recent version of the system. */
  osVersion: string
  /** Empty: the system's own. Phones that run Android apps on HarmonyOS have the system "android" and the ROM "HarmonyOS". */
  romName: string
  romVersion: string
  brand: string
  model: string
  appVersion: string
  /** The whole URL of the app's own scheme that opened it; setting it opens the running app again. */
  launchArguments: string

  /** False: the home page asks for it first. */
  privacyAgreed: boolean

  /** Null: the browser's own state. */
  network: 'wifi' | 'cellular' | 'none' | 'fails' | 'never' | null
  /** A status other than 200, or a transfer that breaks off. */
  download: number | 'fails'

  /** What lies on the clipboard when the app looks. What the user copies in the app goes to the browser's own, too. */
  clipboard: string
  clipboardFails: boolean
  /** On iOS: counts the changes of the pasteboard. */
  pasteboardCount: number
  album: 'saves' | 'refuses'
  /** The path of the picture that the user picks; empty: he gives up. Null: the browser's own file dialog. */
  pickedPicture: string | null
  /** In bytes. Null: can't be measured. */
  cacheSize: number | null

  /** Package names, or schemes such as "taobao"; "*" stands for every app. */
  missingApps: string[]
  installer: 'missing' | 'installs' | 'refuses'
  /** By the system's name of a permission; "*" stands for all others. Asking turns 'ask' into 'granted'. */
  permissions: Record<string, 'granted' | 'limited' | 'ask' | 'refused' | 'refusedForGood'>
  /** Whether the app's pages in the system's settings open. */
  appSettings: boolean
  /** Null: the browser's own position. */
  position: { latitude: number; longitude: number } | 'fails' | null

  /** 'refuses': opens and signs in nothing. 'notAuthorised': opens links, but the user declines the authorisation. */
  taobao: 'works' | 'missing' | 'refuses' | 'notAuthorised'
  /** 'fails': the share services can't be listed. */
  wechat: 'works' | 'missing' | 'fails'
  /** What WeChat's open SDK makes of a mini program's app id. 'never': it doesn't answer. */
  miniProgram: 'opens' | 'fails' | 'never'
  /** What becomes of a share, to whatever app. */
  share: 'done' | 'fails'

  deviceIds: 'given' | 'empty' | 'zeros' | 'never' | 'missing'
  oneClick: 'missing' | 'works' | 'fails'
  /** The phone's own small server in the local network. */
  lanServer: 'works' | 'missing' | 'noWifi'
  /** Null: the push service gives no id. */
  pushClientId: string | null
  /** Setting it is a tap on a push with this payload; set in the address, that tap has started the app. */
  pushPayload: unknown

  /** What users do is reported, as from a phone. */
  tracking: boolean
}

/** The published web version has neither the sample gateway's page for other apps nor anything else to play a phone with. */
const playsPhone = import.meta.env.DEV

const defaults: StandIns = {
  system: 'android',
  osVersion: '',
  romName: '',
  romVersion: '',
  brand: 'Sample',
  model: 'Sample Phone',
  appVersion: '3.0.2',
  launchArguments: '',
  privacyAgreed: true,
  network: null,
  download: 200,
  clipboard: '',
  clipboardFails: false,
  pasteboardCount: 1,
  album: 'saves',
  pickedPicture: null,
  cacheSize: playsPhone ? 12_582_912 : null,
  missingApps: playsPhone ? [] : ['*'],
  installer: 'missing',
  permissions: { '*': 'ask' },
  appSettings: false,
  position: null,
  taobao: playsPhone ? 'works' : 'missing',
  wechat: playsPhone ? 'works' : 'missing',
  miniProgram: 'opens',
  share: 'done',
  deviceIds: playsPhone ? 'given' : 'missing',
  oneClick: 'missing',
  lanServer: playsPhone ? 'works' : 'missing',
  pushClientId: playsPhone ? 'sample-push-client' : null,
  pushPayload: undefined,
  tracking: false,
}

const fromAddress = (): Partial<StandIns> => {
  const text = import.meta.env.DEV && new URLSearchParams(globalThis.location?.search).get('standIns')
  if (!text) return {}
  try {
    return JSON.parse(text)
  } catch {
    console.warn('The address holds standIns that are no JSON')
    return {}
  }
}

const initial = (): StandIns => structuredClone({ ...defaults, ...fromAddress() })

export const standIns: StandIns = initial()

type Watcher = (changed: Partial<StandIns>) => void
const watchers = new Set<Watcher>()

/** Returns the function that stops watching. */
export function watchStandIns(watcher: Watcher): () => void {
  watchers.add(watcher)
  return () => watchers.delete(watcher)
}

export function setStandIns(changes: Partial<StandIns>): void {
  Object.assign(standIns, changes)
  for (const watcher of [...watchers]) watcher(changes)
}

/**
 * What the app handed to the world outside it, newest last: a link for another app, a file for the album. Tests look here,
 * since they have no other windows.
 */
export const handedOver: string[] = []

/** Back to the defaults and the address. */
export const resetStandIns = (): void => {
  Object.assign(standIns, initial())
  handedOver.length = 0
}

if (import.meta.env.DEV) Object.assign(globalThis, { setStandIns })
// The sample's pages for other apps lie in other windows. The sample gateway reads this file, too, and has none.
if (import.meta.env.MODE === 'development' && !import.meta.env.SSR)
  new BroadcastChannel('standIns').onmessage = ({ data }) => setStandIns(data)
