/**
 * The simulated phone that the app runs on in a browser: these values determine what the functions in `platform/` do
 * there. The defaults are as realistic as a browser allows. Tests call `setStandIns({ system: 'ios' })`. Developers add
 * `?standIns={"system":"ios"}` to the URL, or call `setStandIns` in the browser's console. That also triggers events: a
 * lost network, a tap on a push notification, a link with the app's scheme.
 */
export interface StandIns {
  system: 'android' | 'ios' | 'harmonyos'
  /** If empty, a recent version of the system. */
  osVersion: string
  /**
   * If empty, the system's own name. Phones with HarmonyOS that run Android apps have the system "android"
   * and the ROM "HarmonyOS".
   */
  romName: string
  romVersion: string
  brand: string
  model: string
  appVersion: string
  /** The URL with the app's own scheme that opened the app. Setting it opens the running app again. */
  launchArguments: string

  /** If false, the home page first asks the user to agree to the privacy policy. */
  privacyAgreed: boolean

  /** If null, the browser's real state. */
  network: 'wifi' | 'cellular' | 'none' | 'fails' | 'never' | null
  /** The HTTP status of downloads. 'fails' means that the transfer is interrupted. */
  download: number | 'fails'

  /**
   * The text that the app finds on the clipboard. What the user copies in the app also goes to the
   * browser's real clipboard.
   */
  clipboard: string
  clipboardFails: boolean
  /** On iOS, the number of changes to the pasteboard. */
  pasteboardCount: number
  album: 'saves' | 'refuses'
  /** The path of the picture that the user picks. If empty, they cancel. If null, the browser's file dialog opens. */
  pickedPicture: string | null
  /** In bytes. If null, the size can't be measured. */
  cacheSize: number | null

  /** Apps that aren't installed: package names, or schemes such as "taobao". "*" means all apps. */
  missingApps: string[]
  installer: 'missing' | 'installs' | 'refuses'
  /**
   * The state of each permission, by its system name. "*" applies to all others. A request turns 'ask' into 'granted'.
   */
  permissions: Record<string, 'granted' | 'limited' | 'ask' | 'refused' | 'refusedForGood'>
  /** Whether the app's pages in the system settings can be opened. */
  appSettings: boolean
  /** If null, the browser's real position. */
  position: { latitude: number; longitude: number } | 'fails' | null

  /**
   * 'refuses': neither links nor the login work. 'notAuthorised': links open, but the user declines the authorisation.
   */
  taobao: 'works' | 'missing' | 'refuses' | 'notAuthorised'
  /** 'fails': the app can't find out whether WeChat is available. */
  wechat: 'works' | 'missing' | 'fails'
  /** The result of opening a mini program by its app id. 'never': WeChat's open SDK doesn't respond. */
  miniProgram: 'opens' | 'fails' | 'never'
  /** The result of sharing something, in any app. */
  share: 'done' | 'fails'

  deviceIds: 'given' | 'empty' | 'zeros' | 'never' | 'missing'
  oneClick: 'missing' | 'works' | 'fails'
  /** The phone's own server in the local network. */
  lanServer: 'works' | 'missing' | 'noWifi'
  /** If null, the push service provides no id. */
  pushClientId: string | null
  /**
   * Setting this simulates a tap on a push notification with this payload. In the URL, it means that such a
   * tap has started the app.
   */
  pushPayload: unknown

  /** Whether the app reports what users do, as on a phone. */
  tracking: boolean
}

/**
 * Only development builds can simulate a phone. The published web version doesn't have what that takes, such as the
 * sample gateway's page for other apps.
 */
const simulatesPhone = import.meta.env.DEV

const defaults: StandIns = {
  system: 'android',
  osVersion: '',
  romName: '',
  romVersion: '',
  brand: 'Sample',
  model: 'Sample Phone',
  appVersion: import.meta.env.VITE_APP_VERSION,
  launchArguments: '',
  privacyAgreed: true,
  network: null,
  download: 200,
  clipboard: '',
  clipboardFails: false,
  pasteboardCount: 1,
  album: 'saves',
  pickedPicture: null,
  cacheSize: simulatesPhone ? 12_582_912 : null,
  missingApps: simulatesPhone ? [] : ['*'],
  installer: 'missing',
  permissions: { '*': 'ask' },
  appSettings: false,
  position: null,
  taobao: simulatesPhone ? 'works' : 'missing',
  wechat: simulatesPhone ? 'works' : 'missing',
  miniProgram: 'opens',
  share: 'done',
  deviceIds: simulatesPhone ? 'given' : 'missing',
  oneClick: 'missing',
  lanServer: simulatesPhone ? 'works' : 'missing',
  pushClientId: simulatesPhone ? 'sample-push-client' : null,
  pushPayload: undefined,
  tracking: false,
}

const fromAddress = (): Partial<StandIns> => {
  const text = import.meta.env.DEV && new URLSearchParams(globalThis.location?.search).get('standIns')
  if (!text) return {}
  try {
    return JSON.parse(text)
  } catch {
    console.warn('The standIns in the URL are not valid JSON')
    return {}
  }
}

const initial = (): StandIns => structuredClone({ ...defaults, ...fromAddress() })

export const standIns: StandIns = initial()

type Watcher = (changed: Partial<StandIns>) => void
const watchers = new Set<Watcher>()

/** Calls the watcher after every change. Returns a function that stops watching. */
export function watchStandIns(watcher: Watcher): () => void {
  watchers.add(watcher)
  return () => watchers.delete(watcher)
}

export function setStandIns(changes: Partial<StandIns>): void {
  Object.assign(standIns, changes)
  for (const watcher of [...watchers]) watcher(changes)
}

/**
 * What the app has passed to the outside, newest last: a link for another app, a file for the album. Tests check this,
 * because they can't open other windows.
 */
export const handedOver: string[] = []

/** Resets everything to the defaults and the values in the URL. */
export const resetStandIns = (): void => {
  Object.assign(standIns, initial())
  handedOver.length = 0
}

if (import.meta.env.DEV) Object.assign(globalThis, { setStandIns })
// The sample gateway's pages for other apps run in other windows and send their changes from there. `SSR` is true for
// modules that the gateway itself imports: it runs on the server and has no windows.
if (import.meta.env.MODE === 'development' && !import.meta.env.SSR)
  new BroadcastChannel('standIns').onmessage = ({ data }) => setStandIns(data)
