import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { apiClient } from '@/common/service/client'
import { tracker } from '@/common/tracking'
import { usageTracker } from '@/common/tracking/usageTracker'
import { storage } from '@/platform/storage'
import { useUserStore } from '@/store/modules/user'
import { newToken } from '../../gateway/data/users'
import { sample } from '../../gateway/state'
import { lifecycle } from './app'
import { prepareFirstPage } from './beforeFirstPage'
import { connectSession } from './session'

const log = vi.hoisted(() => ({
  begin: 0,
  entries: [] as string[],
  note(what: string) {
    this.entries.push(`${Date.now() - this.begin} ${what}`)
  },
}))
vi.mock('@/common/clipboard/clipboardCheck', async (original) => ({
  ...(await original<object>()),
  handleClipboard: async () => log.note('clipboard'),
}))

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'debug').mockReturnValue()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  localStorage.clear()
  sample.reset()
})

it('runs the steps of the launch and of each return to the foreground in order and on time', async () => {
  const request = apiClient.request
  vi.spyOn(apiClient, 'request').mockImplementation((options) => {
    const { key = '' } = Object(options.data)
    log.note(`${options.url} ${key}`.trim())
    return request(options)
  })
  vi.spyOn(tracker, 'onAppLaunch').mockImplementation(() => log.note('launch tracked'))
  vi.spyOn(tracker, 'onAppShow').mockImplementation(() => log.note('show tracked'))
  vi.spyOn(usageTracker, 'onShow').mockImplementation(() => log.note('usage tracked'))

  // The version check takes longer than the app waits for it.
  sample.set({ delay: 30_000 })
  connectSession()
  useUserStore().accessToken = newToken()
  log.begin = Date.now()
  prepareFirstPage()
  lifecycle.onLaunch()
  void lifecycle.onShow()
  await vi.dynamicImportSettled()
  await vi.advanceTimersByTimeAsync(10_000)
  // The home page sets this when the user closes the splash pictures of the very first start.
  storage.set('isFirst', 2)
  for (let pass = 2; pass <= 3; pass++) {
    void lifecycle.onShow()
    await vi.advanceTimersByTimeAsync(10_000)
  }
  expect(log.entries).toMatchInlineSnapshot(`
    [
      "0 /api/homePage/getAppCheckConfig",
      "0 /api/lzv/common/lzParam/getByKey app.global.clipboard.excludePages",
      "0 /api/homePage/getShearPlateConfig",
      "0 launch tracked",
      "0 /api/app/getAppVersion",
      "0 /api/lzv/common/lzParam/getByKey app.public.icon.config",
      "0 usage tracked",
      "0 show tracked",
      "50 /api/user/getBaseInfo",
      "10000 /api/homePage/getAppCheckConfig",
      "10000 usage tracked",
      "10000 show tracked",
      "10050 /api/user/getBaseInfo",
      "12550 clipboard",
      "20000 /api/homePage/getAppCheckConfig",
      "20000 usage tracked",
      "20000 show tracked",
      "20050 /api/user/getBaseInfo",
      "20050 clipboard",
    ]
  `)
})

it('runs the other steps of the launch if one fails', async () => {
  const request = vi.spyOn(apiClient, 'request')
  vi.spyOn(tracker, 'init').mockImplementation(() => {
    throw new Error('The tracker is broken')
  })
  lifecycle.onLaunch()
  await vi.waitFor(() => expect(request.mock.calls.map(([{ url }]) => url)).toContain('/api/app/getAppVersion'))
})

it('distinguishes the first start of an installation from later ones', () => {
  const marks = () => [storage.get('isFirst'), storage.get('isFirstAlbc')]
  prepareFirstPage()
  expect(marks()).toEqual([1, 1])
  prepareFirstPage()
  expect(marks()).toEqual([2, 2])
})

it('signs the user out if the app was closed during a login, before it was known whose the open pages are', () => {
  const user = useUserStore()
  user.$patch({ accessToken: newToken(), userInfo: { userId: '800002' }, formerUserId: '800001' })
  prepareFirstPage()
  expect([user.accessToken, user.userInfo, user.formerUserId]).toEqual(['', {}, '800001'])
})
