import { App } from '@capacitor/app'
import { SplashScreen } from '@capacitor/splash-screen'
import { shellSystem } from '../shell'
import type { LifecycleEvents } from '.'

/**
 * Resolves with the URL that opened the app. The system returns it again after a reload of the page. Android also does
 * so when it restarts the app after ending it. That is why a URL is saved once it has been handled.
 */
const getLaunchUrl = async (): Promise<string> => (await App.getLaunchUrl())?.url ?? ''
const handledKey = 'handledLaunchUrl'
let current = ''

export const launchArguments = {
  read: () => current,
  clear() {
    current = ''
    void getLaunchUrl().then((url) => localStorage.setItem(handledKey, url))
  },
}

export const closeLaunchScreen = (): Promise<void> => SplashScreen.hide()

export const leaveApp = (): Promise<void> => App.minimizeApp()

export async function connect(events: LifecycleEvents): Promise<void> {
  let isInForeground = true
  const setForeground = (value: boolean): void => {
    if (value === isInForeground) return
    isInForeground = value
    if (isInForeground) events.foreground.emit()
    else events.background.emit()
  }
  // iOS reports the app as inactive under every system dialog, Android only once it is hidden.
  if (shellSystem() === 'ios') {
    addEventListener('statusTap', () => events.statusBarTap.emit())
    await App.addListener('pause', () => setForeground(false))
    // "resume" comes before the app is active. iOS may still return an older clipboard then, or
    // deny access to the text.
    await App.addListener('appStateChange', ({ isActive }) => {
      if (isActive) setForeground(true)
    })
  } else {
    await App.addListener('appStateChange', ({ isActive }) => setForeground(isActive))
    await App.addListener('backButton', () => events.hardwareBack.emit())
  }

  let earlyUrls: string[] | undefined = []
  await App.addListener('appUrlOpen', ({ url }) => {
    if (earlyUrls) earlyUrls.push(url)
    else {
      current = url
      events.newArguments.emit()
    }
  })
  const url = await getLaunchUrl()
  // Android reports this URL at each start. If it restarts the ended app for another link, it
  // reports that one afterwards.
  if (shellSystem() === 'android' && earlyUrls[0] === url) earlyUrls.shift()
  const wasHandled = url === localStorage.getItem(handledKey)
  current = earlyUrls.at(-1) ?? (wasHandled ? '' : url)
  // The saved URL is from an earlier start then. If it opens the app once more, it has to be handled again.
  if (!wasHandled) localStorage.removeItem(handledKey)
  earlyUrls = undefined
}
