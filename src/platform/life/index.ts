import { createListeners, type Listeners } from '@/base/listeners'
import { inShell } from '../shell'
import { standIns, watchStandIns } from '../standIns'
import { storageWritten } from '../storage'
import { Unavailable } from '../unavailable'

/** What the native side reports. */
export interface LifeEvents {
  foreground: Listeners<void>
  background: Listeners<void>
  hardwareBack: Listeners<void>
  statusBarTap: Listeners<void>
  newArguments: Listeners<void>
}

const exit = createListeners()
const events: LifeEvents = {
  foreground: createListeners(),
  background: createListeners(),
  hardwareBack: createListeners(),
  statusBarTap: createListeners(),
  newArguments: createListeners(),
}

/** The app came back to the foreground. Its start doesn't count. */
export const onForeground = events.foreground.add
export const onBackground = events.background.add
/** The process ends, as far as the phone says so. */
export const onExit = exit.add
/** Android's back key or gesture; the system does nothing of its own then. */
export const onHardwareBack = events.hardwareBack.add
/** A tap on the clock, which on iOS leads to the top. */
export const onStatusBarTap = events.statusBarTap.add

let native: typeof import('./native') | undefined

/** The URL of the app's own scheme that opened it: the whole text, until it is cleared. Empty when there is none. */
export const launchArguments = {
  read: (): string => (native ? native.launchArguments.read() : standIns.launchArguments),
  clear(): void {
    if (native) native.launchArguments.clear()
    else standIns.launchArguments = ''
  },
  /** The running app was opened again through its scheme. */
  onNew: events.newArguments.add,
}

/** May be called again. */
export async function closeLaunchScreen(): Promise<void> {
  await native?.closeLaunchScreen()
}

/** Starts the app anew on its first page. */
export async function restartApp(): Promise<void> {
  await storageWritten()
  history.replaceState(null, '', location.pathname + location.search)
  location.reload()
}

/** Puts the app into the background, as the system's own back does. iOS and browsers leave that to the user. */
export async function leaveApp(): Promise<void> {
  if (!native) throw new Unavailable('Leaving the app')
  await native.leaveApp()
}

export async function prepareLife(): Promise<void> {
  if (!inShell()) return
  native = await import('./native')
  await native.connect(events)
}

globalThis.addEventListener?.('pagehide', ({ persisted }) => persisted || exit.tell())
if (!inShell()) {
  globalThis.document?.addEventListener('visibilitychange', () => {
    events[document.visibilityState === 'visible' ? 'foreground' : 'background'].tell()
  })
  watchStandIns(({ launchArguments: opened }) => opened && events.newArguments.tell())
}
