import { App } from '@capacitor/app'
import { SplashScreen } from '@capacitor/splash-screen'
import { shellSystem } from '../shell'
import type { LifeEvents } from '.'

/** The system answers the launch URL again after a reload of the page, and Android also when it has ended the app and starts it anew. */
const handledKey = 'handledLaunchUrl'
let current = ''

export const launchArguments = {
  read: () => current,
  clear() {
    if (current) localStorage.setItem(handledKey, current)
    current = ''
  },
}

export const closeLaunchScreen = (): Promise<void> => SplashScreen.hide()

export const leaveApp = (): Promise<void> => App.minimizeApp()

export async function connect(events: LifeEvents): Promise<void> {
  let shown = true
  const show = (now: boolean): void => {
    if (now === shown) return
    shown = now
    events[now ? 'foreground' : 'background'].tell()
  }
  // iOS calls the app inactive under every system dialog, Android only once it is hidden.
  if (shellSystem() === 'ios') {
    addEventListener('statusTap', () => events.statusBarTap.tell())
    await App.addListener('pause', () => show(false))
    await App.addListener('resume', () => show(true))
  } else {
    await App.addListener('appStateChange', ({ isActive }) => show(isActive))
    await App.addListener('backButton', () => events.hardwareBack.tell())
  }

  let isStarting = true
  const isHandled = (url: string): boolean => isStarting && url === localStorage.getItem(handledKey)
  await App.addListener('appUrlOpen', ({ url }) => {
    // The launch URL is reported in this way, too.
    if (url === current || isHandled(url)) return
    current = url
    events.newArguments.tell()
  })
  const url = (await App.getLaunchUrl())?.url ?? ''
  // A link that Android has started the app anew for is only reported: the launch URL is the one before.
  if (!current && !isHandled(url)) current = url
  isStarting = false
}
