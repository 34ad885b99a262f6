import { afterEach, expect, it, vi } from 'vitest'

const phone = vi.hoisted(() => ({ launchUrl: '', reported: [] as string[], listeners: new Map<string, (event: unknown) => void>() }))

vi.mock('@capacitor/splash-screen', () => ({ SplashScreen: {} }))
vi.mock('@capacitor/app', () => ({
  App: {
    async addListener(event: string, listener: (event: unknown) => void) {
      phone.listeners.set(event, listener)
      if (event === 'appUrlOpen') for (const url of phone.reported.splice(0)) listener({ url })
    },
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

it('hands out the link for which Android starts the ended app anew, and not the one before it', async () => {
  phone.launchUrl = 'rozederuv://jdAuth?code=1'
  phone.reported = [phone.launchUrl]
  ;(await loadPage()).launchArguments.clear()
  phone.reported = [phone.launchUrl, 'rozederuv://alipay-return?orderNo=1']
  expect((await loadPage()).launchArguments.read()).toBe('rozederuv://alipay-return?orderNo=1')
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
