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

/** Loads the page in a shell that is already running, as after a reload. */
const loadPage = async () => {
  vi.resetModules()
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, getPlatform: () => phone.system })
  const life = await import('.')
  await life.prepareLifecycle()
  return life
}

afterEach(() => {
  vi.unstubAllGlobals()
  localStorage.clear()
  Object.assign(phone, { system: 'android', launchUrl: '', reported: [] })
})

it('returns each URL that opened the app only once, even after a reload of the page', async () => {
  phone.launchUrl = 'rozederuv://alipay-return?target=gift-home'
  const { launchArguments } = await loadPage()
  expect(launchArguments.read()).toBe(phone.launchUrl)
  launchArguments.clear()
  expect((await loadPage()).launchArguments.read()).toBe('')

  const heard = vi.fn()
  const reloaded = await loadPage()
  reloaded.launchArguments.onNew(heard)
  phone.listeners.get('appUrlOpen')?.({ url: phone.launchUrl })
  expect([heard.mock.calls.length, reloaded.launchArguments.read()], 'opened with the same URL again').toEqual([
    1,
    phone.launchUrl,
  ])
})

const jd = 'rozederuv://jdAuth?code=1'
const alipay = 'rozederuv://alipay-return?target=cloud-billing'

// Each list is for one of two starts: the URL that the system returns, followed by those that it reports. The app
// handles its link at each start. The last column is the link that it gets at the second one.
it.each([
  [
    'android',
    'ignores the old link that Android returns when the user opens the app by its icon',
    [jd, jd],
    [jd, jd],
    '',
  ],
  ['android', 'returns the link of a payment that restarts the ended app', [jd, jd], [jd, jd, alipay], alipay],
  ['android', 'returns the same link again for the next payment', ['', alipay], ['', alipay], alipay],
  ['ios', 'returns the same link again for the next payment', [alipay, alipay], [alipay, alipay], alipay],
])('on %s, %s', async (system, _, before, after, handedOut) => {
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

it('returns a link again if the app was started without it in the meantime', async () => {
  for (const launchUrl of [alipay, '', alipay]) {
    Object.assign(phone, { launchUrl, reported: launchUrl ? [launchUrl] : [] })
    const { launchArguments } = await loadPage()
    expect(launchArguments.read()).toBe(launchUrl)
    if (launchUrl) launchArguments.clear()
  }
})

it.each([
  // iOS reports the app as inactive under a system dialog. Android reports it as active again after one.
  ['android', [true, false, false, true, true]],
  ['ios', [false, true, 'pause', true]],
])('on %s, reports each change between foreground and background once', async (system, steps) => {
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
