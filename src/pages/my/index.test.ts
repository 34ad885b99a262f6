import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { saveMediaToAlbum } from '@/common/phone/album'
import { resetPopupState } from '@/common/popups'
import { withBalanceUpdate } from '@/common/service/balance'
import * as service from '@/common/service/withdrawAccount'
import { setStandIns, standIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { nav } from '@/router'
import { previewState } from '@/router/picturePreview'
import { toastState } from '@/router/toast'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'

vi.mock('@/common/phone/album', () => ({ saveMediaToAlbum: vi.fn() }))
beforeEach(() => {
  localStorage.clear()
  resetPopupState()
  vi.restoreAllMocks()
})
afterEach(() => nav.settled())

const open = () => openPage('/pages/my/index', {}, { signedIn: true })
type Screen = Awaited<ReturnType<typeof open>>
const figures = (screen: Screen) => screen.findAll('.earnings b').map((figure) => figure.text())
/** Opens another page and goes back, so that this page is shown again. */
const showAgain = async () => {
  await nav.push('/pages/my/set/about')
  await nav.back()
}
const unknown = Array(5).fill('--')

it('shows amounts cut to two decimals, and "--" if they could not be loaded', async () => {
  const balance = vi.spyOn(service, 'getAccountAvailableBalance').mockRejectedValueOnce({ errMsg: 'request:fail' })
  const screen = await open()
  expect(figures(screen)).toEqual(unknown)
  await waitForText(screen, '重新加载')
  balance.mockResolvedValue({
    data: {
      todayProfit: '5.1',
      balance: 12.349,
      yesterdayProfit: -3.5,
      thisMonthProfit: 'abc',
      lastMonthProfit: null,
    } as never,
  })
  await tapButton(screen, '重新加载')
  await vi.waitFor(() => expect(figures(screen)).toEqual(['5.10', '12.34', '-3.50', '0.00', '0.00']))
  balance.mockRejectedValueOnce({ errMsg: 'request:fail' })
  await showAgain()
  await vi.waitFor(() => expect(figures(screen)).toEqual(unknown))
})

it('shows "--" as soon as the balance may have changed, until it has loaded again', async () => {
  const screen = await open()
  await vi.waitFor(() => expect(figures(screen)).not.toContain('--'))
  await nav.push('/pages/my/set/about')
  await expect(withBalanceUpdate(Promise.reject(new Error('lost')))).rejects.toBeTruthy()
  let answer = (_reply: unknown) => {}
  vi.spyOn(service, 'getAccountAvailableBalance').mockReturnValueOnce(
    new Promise((resolve) => {
      answer = resolve as never
    }),
  )
  await nav.back()
  expect(figures(screen)).toEqual(unknown)
  answer({ data: { balance: 7 } })
  await vi.waitFor(() => expect(figures(screen)[1]).toBe('7.00'))
})

it('removes the user’s data when they sign out, and ignores responses that arrive later', async () => {
  const screen = await open()
  await vi.waitFor(() => expect(figures(screen)).not.toContain('--'))
  let answerLate = (_reply: unknown) => {}
  vi.spyOn(service, 'getAccountAvailableBalance').mockReturnValueOnce(
    new Promise((resolve) => {
      answerLate = resolve as never
    }),
  )
  await showAgain()
  await useUserStore().logOut(true)
  await vi.waitFor(() => expect(figures(screen)).toEqual(unknown))
  answerLate({ data: { balance: 999 } })
  await nav.settled()
  expect(figures(screen)).toEqual(unknown)
  expect(screen.find('.my-bar .van-badge').exists()).toBe(false)
})

it('copies the user’s invitation code', async () => {
  const screen = await open()
  await screen.get('.my-code').trigger('click')
  await vi.waitFor(() => expect(standIns.clipboard).toBe('LZ8001'))
})

it('shows cached banners, tips and menus at once from the second visit on, so that nothing moves later', async () => {
  const visibleParts = (screen: Screen) => [
    screen.find('.banner-carousel').exists(),
    screen.text().includes('打开系统通知'),
    screen.text().includes('礼金推广'),
  ]
  const first = await open()
  await vi.waitFor(() => expect(visibleParts(first)).toEqual([true, true, true]))
  first.unmount()
  sample.set({ delay: 500 })
  expect(visibleParts(await open())).toEqual([true, true, true])
})

it('shows a toast when menus fail to load only if there are no cached ones', async () => {
  sample.set({ failures: { '/api/mktPukBanner/queryBannerRegions': { status: 502 } } })
  const screen = await open()
  await vi.waitFor(() => expect(toastState.text).toBe('网络错误,请求超时'))
  sample.set({ failures: {} })
  await showAgain()
  await waitForText(screen, '我的订单')
  screen.unmount()

  toastState.text = ''
  sample.set({ failures: { '/api/mktPukBanner/queryBannerRegions': { status: 502 } } })
  const later = await open()
  await vi.waitFor(() => expect(figures(later)).not.toContain('--'))
  expect(later.text()).toContain('我的订单')
  expect(toastState.text).toBe('')
})

it.each([
  [0, false, ''],
  [2, false, '去升级'],
  [3, false, '去查看'],
  [3, true, ''],
])('for level %i and myFlag %s, the text of the level button is "%s"', async (levelId, myFlag, text) => {
  sample.set({ user: { levelId }, emergencyFlags: { myFlag } })
  const { useAppStore } = await import('@/store/modules/app')
  useAppStore().emergencyFlags.myFlag = myFlag
  const screen = await open()
  const level = screen.find('.my-level')
  expect([level.exists(), level.exists() && level.text()]).toEqual([levelId > 0, levelId > 0 && text])
})

it.each([
  ['shows the notification tip if it was never closed', undefined, {}, true],
  ['hides the notification tip 23 hours after it was closed', 23, {}, false],
  ['shows the notification tip again 25 hours after it was closed', 25, {}, true],
  ['hides the notification tip if notifications are allowed', undefined, { '*': 'granted' } as const, false],
])('%s', async (_, hours, permissions, shown) => {
  if (hours) storage.set('pushtips', Date.now() - hours * 3_600_000)
  setStandIns({ permissions })
  const screen = await open()
  await vi.waitFor(() => expect(figures(screen)).not.toContain('--'))
  await vi.dynamicImportSettled()
  expect(screen.text().includes('去开启')).toBe(shown)
})

const popups = [
  {
    id: 1,
    imgUrl: '/sample/banner/fire.svg?text=1',
    showPosition: 1,
    showCount: 1,
    timeMode: 1,
    startTime: 0,
    endTime: 23,
  },
]
const waitForAd = () => vi.waitFor(() => expect(nav.topRoute()).toBe('pages/full-screen/popup'))

it('shows new promoters the contact of their superior first, and then the operators’ popups', async () => {
  sample.set({ user: { levelId: 1 }, popups })
  const screen = await open()
  await waitForText(screen, '微信号：banli_jiejie')
  await new Promise((done) => setTimeout(done, 700))
  expect(nav.topRoute()).toBe('pages/my/index')
  await screen.find('.individual .van-checkbox').trigger('click')
  await tapButton(screen, '关闭')
  await waitForAd()
  expect(storage.get('individualPopupIsShow')).toEqual([{ userId: '800001', isShow: false }])
})

it('shows the operators’ popups at once if the user no longer wants to see the superior’s contact', async () => {
  storage.set('individualPopupIsShow', [{ userId: '800001', isShow: false }])
  sample.set({ user: { levelId: 1 }, popups })
  const screen = await open()
  await waitForAd()
  expect(screen.text()).not.toContain('扫码添加上级')
})

it('keeps offering the superior’s contact until its QR code has been saved to the album', async () => {
  sample.set({ user: { levelId: 1 } })
  const screen = await open()
  await waitForText(screen, '长按保存二维码')
  const press = async () => {
    await screen.find('.individual-picture').trigger('pointerdown')
    await vi.waitFor(() => expect(previewState.show).toBe(true))
    previewState.onMenu!(0, previewState.urls[0]!)
    previewState.show = false
    await vi.waitFor(() => expect(saveMediaToAlbum).toHaveBeenCalled())
    await new Promise((done) => setTimeout(done))
  }
  vi.mocked(saveMediaToAlbum).mockRejectedValueOnce(new Error('refused'))
  await press()
  expect(storage.get('individualPopupIsShow')).toBeUndefined()
  vi.mocked(saveMediaToAlbum).mockReset().mockResolvedValueOnce()
  await press()
  expect(storage.get('individualPopupIsShow')).toMatchObject([{ isShow: false }])
})

it('shows the mentor’s WeChat ID', async () => {
  const screen = await open()
  await waitForText(screen, '导师微信')
  await tapButton(screen, '导师微信')
  await waitForText(screen, '微信号：banli_jiejie')
})
