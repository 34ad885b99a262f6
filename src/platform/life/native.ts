import { App } from '@capacitor/app'
import { SplashScreen } from '@capacitor/splash-screen'
import { StatusBar } from '@capacitor/status-bar'
import { shellSystem } from '../shell'
import type { LifeEvents } from '.'

/** The system answers the launch URL for as long as the process lives, and so again after a reload of the page. */
const handledKey = 'handledLaunchUrl'
let current = ''

export const launchArguments = {
  read: () => current,
  clear() {
    if (current) sessionStorage.setItem(handledKey, current)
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
    // There pages know how high the status bar is, and lie under it. The shell's configuration holds for Android, too.
    await StatusBar.setOverlaysWebView({ overlay: true }).catch(() => {})
    addEventListener('statusTap', () => events.statusBarTap.tell())
    await App.addListener('pause', () => show(false))
    await App.addListener('resume', () => show(true))
  } else {
    await App.addListener('appStateChange', ({ isActive }) => show(isActive))
    await App.addListener('backButton', () => events.hardwareBack.tell())
  }

  await App.addListener('appUrlOpen', ({ url }) => {
    // iOS reports the launch URL in this way, too.
    if (url === current) return
    sessionStorage.removeItem(handledKey)
    current = url
    events.newArguments.tell()
  })
  const url = (await App.getLaunchUrl())?.url ?? ''
  if (url && url !== sessionStorage.getItem(handledKey)) current = url
}
