import { createListeners, type Listeners } from '@/base/listeners'
import { inShell } from '../shell'
import { standIns, watchStandIns } from '../standIns'
import { storageWritten } from '../storage'
import { Unavailable } from '../unavailable'

/** The events that the native side reports. */
export interface LifecycleEvents {
  foreground: Listeners<void>
  background: Listeners<void>
  hardwareBack: Listeners<void>
  statusBarTap: Listeners<void>
  newArguments: Listeners<void>
}

const exit = createListeners()
const events: LifecycleEvents = {
  foreground: createListeners(),
  background: createListeners(),
  hardwareBack: createListeners(),
  statusBarTap: createListeners(),
  newArguments: createListeners(),
}

/** Adds a listener for the app's return to the foreground. The start of the app doesn't count. */
export const onForeground = events.foreground.add
export const onBackground = events.background.add
/** Adds a listener for the end of the process, as far as the phone reports that. */
export const onExit = exit.add
/** Adds a listener for Android's back key or gesture. The system itself does nothing then. */
export const onHardwareBack = events.hardwareBack.add
/** Adds a listener for taps on the status bar, which on iOS scroll to the top. */
export const onStatusBarTap = events.statusBarTap.add

let native: typeof import('./native') | undefined

/**
 * The URL with the app's own scheme that opened the app. It stays the same until it is cleared, and
 * is empty if there is none.
 */
export const launchArguments = {
  read: (): string => (native ? native.launchArguments.read() : standIns.launchArguments),
  clear(): void {
    if (native) native.launchArguments.clear()
    else standIns.launchArguments = ''
  },
  /** Adds a listener that is called when the running app is opened again through its scheme. */
  onNew: events.newArguments.add,
}

/** Can be called more than once. */
export async function closeLaunchScreen(): Promise<void> {
  await native?.closeLaunchScreen()
}

/** Restarts the app on its first page. */
export async function restartApp(): Promise<void> {
  await storageWritten()
  history.replaceState(null, '', location.pathname + location.search)
  location.reload()
}

/**
 * Moves the app to the background, as the system's own back key does. Rejects on iOS and in browsers, where
 * only the user can do that.
 */
export async function leaveApp(): Promise<void> {
  if (!native) throw new Unavailable('Leaving the app')
  await native.leaveApp()
}

export async function prepareLifecycle(): Promise<void> {
  if (!inShell()) return
  native = await import('./native')
  await native.connect(events)
}

globalThis.addEventListener?.('pagehide', ({ persisted }) => {
  if (!persisted) exit.emit()
})
if (!inShell()) {
  globalThis.document?.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible') events.foreground.emit()
    else events.background.emit()
  })
  watchStandIns((changed) => {
    if (changed.launchArguments) events.newArguments.emit()
  })
}
