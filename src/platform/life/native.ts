import { App } from '@capacitor/app'
import { SplashScreen } from '@capacitor/splash-screen'
import { shellSystem } from '../shell'
import type { LifeEvents } from '.'

/**
 * The URL that opened the app. The system names it again after a reload of the page, and Android also when it has ended the app and starts
 * it anew: so it is noted once it has been dealt with.
 */
const namedUrl = async (): Promise<string> => (await App.getLaunchUrl())?.url ?? ''
const handledKey = 'handledLaunchUrl'
let current = ''

export const launchArguments = {
  read: () => current,
  clear() {
    current = ''
    void namedUrl().then((url) => localStorage.setItem(handledKey, url))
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
    // "resume" comes before the app is active: iOS may still tell of an earlier clipboard then, or deny the text.
    await App.addListener('appStateChange', ({ isActive }) => isActive && show(true))
  } else {
    await App.addListener('appStateChange', ({ isActive }) => show(isActive))
    await App.addListener('backButton', () => events.hardwareBack.tell())
  }

  let untilStarted: string[] | undefined = []
  await App.addListener('appUrlOpen', ({ url }) => {
    if (untilStarted) untilStarted.push(url)
    else {
      current = url
      events.newArguments.tell()
    }
  })
  const url = await namedUrl()
  // Android reports it at each start, and only then a link for which it starts the ended app anew.
  if (shellSystem() === 'android' && untilStarted[0] === url) untilStarted.shift()
  const wasHandled = url === localStorage.getItem(handledKey)
  current = untilStarted.at(-1) ?? (wasHandled ? '' : url)
  // What is noted then is an earlier start's link. Should that open the app once more, it counts anew.
  if (!wasHandled) localStorage.removeItem(handledKey)
  untilStarted = undefined
}
