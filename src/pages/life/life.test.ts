import type { VueWrapper } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { resetStandIns, setStandIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { nav } from '@/router'
import { useAppStore } from '@/store/modules/app'
import { useLifeStore } from '@/store/modules/life'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

const hangzhou = { latitude: 30.29, longitude: 120.15, city: '杭州市' }
const chengdu = { latitude: 30.66, longitude: 104.07, city: '成都市' }
const goodsPath = '/api/localLifeMeiTuan/getPageSearch'
const shopsPath = '/api/bwc/shop/list'

beforeEach(() => {
  vi.restoreAllMocks()
  resetStandIns()
  useLifeStore().setLocation(hangzhou)
})

const tap = (screen: VueWrapper, name: string) =>
  screen
    .findAll('button, [role=tab]')
    .find((each) => each.text().startsWith(name))!
    .trigger('click')

it('reloads all goods tabs when the user moves to another city, but not after a few steps', async () => {
  const requests = watchRequest<{ queryParams: { listTopiId: number; latitude: string } }>(goodsPath)
  const screen = await openPage('/pages/life/index')
  await waitForText(screen, '店)')
  await tap(screen, '实时热销')
  await waitForText(screen, '杭州')
  requests()
  useLifeStore().setLocation({ ...hangzhou, latitude: 30.2903 })
  await nextTick()
  useLifeStore().setLocation(chengdu)
  await waitForText(screen, '(成都')
  await tap(screen, '今日必推')
  await vi.waitFor(() => expect(screen.text()).not.toContain('(杭州'))
  const places = requests().map(({ queryParams }) => [queryParams.listTopiId, queryParams.latitude])
  expect(places.map(String)).toEqual(expect.arrayContaining(['3,30.660000', '2,30.660000']))
  expect(places.every(([, latitude]) => latitude === '30.660000')).toBe(true)
})

it('follows the second of two quick taps', async () => {
  const screen = await openPage('/pages/life/index')
  await waitForText(screen, '店)')
  void tap(screen, '超值卡券')
  await tap(screen, '酒店民宿')
  await waitForText(screen, '酒店(')
  expect(screen.findAll('.card')).toEqual([])
  void tap(screen, '即将上映')
  await tap(screen, '热映影片')
  await waitForText(screen, '星海归途')
  expect(screen.text()).not.toContain('山那边的灯')
})

it('loads the dine-and-dash tab when it is first opened and in another city, but keeps its rows after a few steps', async () => {
  const requests = watchRequest<{ sort: string | null; mapLat: string }>(shopsPath)
  const screen = await openPage('/pages/life/index')
  await waitForText(screen, '店)')
  expect(requests()).toEqual([])
  await tap(screen, '霸王餐美食')
  await waitForText(screen, '共1个活动')
  await tap(screen, '飞猪机票')
  await tap(screen, '霸王餐美食')
  expect(requests()).toHaveLength(1)
  const distance = screen.get('.shop .distance')
  const before = distance.text()
  useLifeStore().setLocation({ ...hangzhou, latitude: 30.2903 })
  await vi.waitFor(() => expect(distance.text()).not.toBe(before))
  requests()
  await tap(screen, '美团外卖/')
  useLifeStore().setLocation(chengdu)
  await tap(screen, '霸王餐美食')
  await vi.waitFor(() => expect(requests()).toMatchObject([{ mapLat: '30.660000', sort: 'asc' }]))
  await tap(screen, '筛选')
  await tap(screen, '排序')
  await tap(screen, '距离最近')
  await vi.waitFor(() => expect(requests()).toMatchObject([{ sort: null }]))
  // The user has signed up on another page.
  useLifeStore().markBwcListDirty()
  await vi.waitFor(() => expect(requests()).toMatchObject([{ sort: null }]))
})

it('shows the notice of a lost network until a request succeeds', async () => {
  setStandIns({ network: 'none' })
  const paths = ['/api/mktPukBanner/queryBannerRegions', '/api/localLife/getDiamondIcons']
  sample.set({ failures: Object.fromEntries(paths.map((path) => [path, 500])) })
  const screen = await openPage('/pages/life/index')
  await waitForText(screen, '网络走丢了')
  const requests = watchRequest(paths[0]!)
  await tap(screen, '重试')
  await vi.waitFor(() => expect(requests().length).toBeGreaterThan(0))
  await new Promise((done) => setTimeout(done, 50))
  expect(screen.text()).toContain('网络走丢了')
  sample.reset()
  await tap(screen, '重试')
  await waitForText(screen, '天天领红包')
  await waitForText(screen, '店)')
})

it('shows saved icons immediately, and keeps them when the gateway fails', async () => {
  storage.set('life_icons', [{ id: 1, name: '旧图标' }])
  sample.set({ failures: { '/api/localLife/getDiamondIcons': 500 } })
  const screen = await openPage('/pages/life/index')
  expect(screen.text()).toContain('旧图标')
  await waitForText(screen, '店)')
  expect(screen.text()).toContain('旧图标')
})

it('buys on the first tap immediately, and on the last of the next taps after a second', async () => {
  const screen = await openPage('/pages/life/index', {}, { signedIn: true })
  await waitForText(screen, '领券购买')
  const bought = watchRequest<{ param: string }>('/api/localLifeMeiTuan/convertLink')
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  const buttons = screen.findAll('.meituan .main')
  for (const index of [0, 1, 2]) await buttons[index]!.trigger('click')
  const first = bought()
  expect(first).toHaveLength(1)
  await vi.advanceTimersByTimeAsync(1100)
  const second = bought()
  vi.useRealTimers()
  expect(second).toHaveLength(1)
  expect(second).not.toEqual(first)
})

it('reloads failed parts when the network returns, when the page is shown again, and when the films are retried', async () => {
  const paths = [goodsPath, '/api/localLife/getDiamondIcons', '/api/search/searchMovie']
  const failures = Object.fromEntries(paths.map((path) => [path, 500]))
  const recoveries = [
    () => useAppStore().setNetworkChange(true),
    () => nav.push('/pages/life/select-city').then(() => nav.back()),
    (screen: VueWrapper) => tap(screen, '加载失败，点击重试'),
  ]
  for (const recover of recoveries) {
    useAppStore().setNetworkChange(false)
    sample.set({ failures })
    const screen = await openPage('/pages/life/index')
    await waitForText(screen, '加载失败，点击重试')
    await waitForText(screen, '重新加载')
    sample.set({ failures: {} })
    await recover(screen)
    for (const text of ['天天领红包', '星海归途', '店)']) await waitForText(screen, text)
    screen.unmount()
  }
})

it('asks only once for the location permission if the user refuses it', async () => {
  useLifeStore().setLocation({})
  for (const count of [1, 0]) {
    const screen = await openPage('/pages/life/index')
    await waitForText(screen, '外卖到家')
    await new Promise((done) => setTimeout(done, 100))
    await vi.waitFor(() => expect(screen.findAll('.permission-modal')).toHaveLength(count))
    if (count) await screen.get('.permission-modal .van-button').trigger('click')
    screen.unmount()
  }
})
