import { afterEach, expect, it, vi } from 'vitest'

const phone = vi.hoisted(() => ({ launchUrl: '', listeners: new Map<string, (event: unknown) => void>() }))

vi.mock('@capacitor/splash-screen', () => ({ SplashScreen: {} }))
vi.mock('@capacitor/app', () => ({
  App: {
    addListener: async (event: string, listener: (event: unknown) => void) => void phone.listeners.set(event, listener),
    getLaunchUrl: async () => ({ url: phone.launchUrl }),
  },
}))

/** The page is loaded in a shell that runs already, as after a reload. */
const loadPage = async () => {
  vi.resetModules()
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, getPlatform: () => 'android' })
  const life = await import('.')
  await life.prepareLife()
  return life
}

afterEach(() => vi.unstubAllGlobals())

it('hands out each URL that opened the app once, also after a reload of the page', async () => {
  phone.launchUrl = 'rozederuv://alipay-return?target=gift-home'
  const { launchArguments } = await loadPage()
  expect(launchArguments.read()).toBe(phone.launchUrl)
  launchArguments.clear()
  expect((await loadPage()).launchArguments.read()).toBe('')

  const heard = vi.fn()
  const reloaded = await loadPage()
  reloaded.launchArguments.onNew(heard)
  phone.listeners.get('appUrlOpen')?.({ url: phone.launchUrl })
  expect([heard.mock.calls.length, reloaded.launchArguments.read()], 'opened with the same URL again').toEqual([1, phone.launchUrl])
})

it('tells the foreground from the background once each', async () => {
  const { onForeground, onBackground } = await loadPage()
  const heard: string[] = []
  onForeground(() => heard.push('foreground'))
  const stop = onBackground(() => heard.push('background'))
  // Android calls an app active again after each dialog of the system.
  for (const isActive of [true, false, false, true, true]) phone.listeners.get('appStateChange')?.({ isActive })
  stop()
  phone.listeners.get('appStateChange')?.({ isActive: false })
  expect(heard).toEqual(['background', 'foreground'])
})
