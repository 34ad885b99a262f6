import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { newToken } from '../../gateway/data/users'
import { sample } from '../../gateway/state'

vi.mock('@/router/pageFiles', () => ({ loadPage: async () => null, reloadWhenOutdated: () => {} }))

beforeEach(() => {
  vi.useFakeTimers()
  vi.resetModules()
  vi.spyOn(console, 'debug').mockReturnValue()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  localStorage.clear()
  sample.reset()
})

/** Launches the app for a signed-in user, brings it to the foreground again after 10 s, and tells what happened when. */
async function watchStart(): Promise<string[]> {
  const log: string[] = []
  const start = Date.now()
  const note = (what: string) => log.push(`${Date.now() - start} ${what}`)

  const { apiClient } = await import('@/common/service/client')
  const request = apiClient.request
  vi.spyOn(apiClient, 'request').mockImplementation((options) => {
    note(Object.values({ url: options.url, ...(options.method === 'GET' && options.data) }).join(' '))
    return request(options)
  })
  const { tracker, usageTracker } = await import('@/common/tracking')
  for (const event of ['onAppLaunch', 'onAppShow'] as const) vi.spyOn(tracker, event).mockImplementation(() => note(event))
  vi.spyOn(usageTracker, 'onShow').mockImplementation(() => note('usage'))
  vi.doMock('@/common/clipboardCheck', async (original) => ({
    ...(await original<object>()),
    handleClipboard: async () => note('clipboard'),
  }))

  const { connectSession } = await import('./session')
  const { useUserStore } = await import('@/store/modules/user')
  const { prepareFirstPage } = await import('./beforeFirstPage')
  const { App } = await import('./app')
  connectSession()
  useUserStore().accessToken = newToken()
  prepareFirstPage()
  App.onLaunch()
  void App.onShow()
  await vi.dynamicImportSettled()
  await vi.advanceTimersByTimeAsync(10_000)
  void App.onShow()
  await vi.advanceTimersByTimeAsync(10_000)
  return log
}

it('starts in order, and reads the clipboard once the version check has ended or taken too long', async () => {
  storage.set('isFirst', 1)
  sample.set({ delay: 4000 })
  expect(await watchStart()).toMatchInlineSnapshot(`
    [
      "0 /api/homePage/getAppCheckConfig",
      "0 /api/lzv/common/lzParam/getByKey app.global.clipboard.excludePages",
      "0 /api/homePage/getShearPlateConfig",
      "0 /api/ad/config/queryLocalAdConfig",
      "0 onAppLaunch",
      "0 /api/app/getAppVersion",
      "0 /api/lzv/common/lzParam/getByKey app.public.icon.config",
      "0 usage",
      "0 onAppShow",
      "50 /api/user/getBaseInfo",
      "2550 clipboard",
      "10000 /api/homePage/getAppCheckConfig",
      "10000 usage",
      "10000 onAppShow",
      "10050 /api/user/getBaseInfo",
      "10050 clipboard",
    ]
  `)
  expect(storage.get('isFirst')).toBe(2)
})

it('leaves the clipboard alone on the very first start', async () => {
  const log = await watchStart()
  expect(log.filter((entry) => entry.endsWith(' clipboard'))).toEqual([])
  expect(storage.get('isFirst')).toBe(1)
})
