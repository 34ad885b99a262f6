import { afterEach, expect, it, vi } from 'vitest'

const phone = vi.hoisted(() => ({
  system: 'android',
  launchUrl: '',
  reported: [] as string[],
  listeners: new Map<string, (event: unknown) => void>(),
}))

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
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, getPlatform: () => phone.system })
  const life = await import('.')
  await life.prepareLife()
  return life
}

afterEach(() => {
  vi.unstubAllGlobals()
  localStorage.clear()
  Object.assign(phone, { system: 'android', launchUrl: '', reported: [] })
})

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

const jd = 'rozederuv://jdAuth?code=1'
const alipay = 'rozederuv://alipay-return?target=cloud-billing'

// What the system names and reports at two starts, each of which ends with the link dealt with, and what the second one hands out.
it.each([
  ['android', 'opened by its icon, Android brings the old link', [jd, jd], [jd, jd], ''],
  ['android', 'a payment returns to the ended app', [jd, jd], [jd, jd, alipay], alipay],
  ['android', 'so does the next payment, by the same link', ['', alipay], ['', alipay], alipay],
  ['ios', 'so does the next payment on an iPhone', [alipay, alipay], [alipay, alipay], alipay],
])('on %s: %s', async (system, _, before, after, handedOut) => {
  phone.system = system
  const start = async ([named = '', ...reported]: string[]) => {
    Object.assign(phone, { launchUrl: named, reported })
    const { launchArguments } = await loadPage()
    const link = launchArguments.read()
    launchArguments.clear()
    return link
  }
  expect(await start(before)).not.toBe('')
  expect(await start(after)).toBe(handedOut)
})

it('hands out a link anew that has opened the app before another start', async () => {
  for (const launchUrl of [alipay, '', alipay]) {
    Object.assign(phone, { launchUrl, reported: launchUrl ? [launchUrl] : [] })
    const { launchArguments } = await loadPage()
    expect(launchArguments.read()).toBe(launchUrl)
    if (launchUrl) launchArguments.clear()
  }
})

it.each([
  // Under a dialog of the system iOS calls the app inactive; after it, Android calls it active again.
  ['android', [true, false, false, true, true]],
  ['ios', [false, true, 'pause', true]],
])('on %s: tells the foreground from the background once each', async (system, steps) => {
  phone.system = system
  const { onForeground, onBackground } = await loadPage()
  const heard: string[] = []
  onForeground(() => heard.push('foreground'))
  const stop = onBackground(() => heard.push('background'))
  for (const step of steps) phone.listeners.get(step === 'pause' ? step : 'appStateChange')?.({ isActive: step })
  stop()
  phone.listeners.get('appStateChange')?.({ isActive: false })
  expect(heard).toEqual(['background', 'foreground'])
})
