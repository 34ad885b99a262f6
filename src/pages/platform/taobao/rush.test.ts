import { flushPromises, mount, type VueWrapper } from '@vue/test-utils'
import { afterEach, expect, it, test, vi } from 'vitest'
import { setStandIns, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { instantGateway } from '../../../../test/instantGateway'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'
import RankingCountdown from './component/ranking-countdown.vue'

const slotsPath = '/api/roz/taoBao/queryFlashSaleGoodsTime'
const timePath = '/api/roz/taoBao/queryHotRankingBroadcast'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})
const button = (screen: VueWrapper, name: string) =>
  screen.findAll('button, [role=tab]').find((each) => each.text().endsWith(name))!
const waitForRows = (screen: VueWrapper) =>
  vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(0))

it.each([
  ['the first sale at its peak', [0, 1, 1, 2], '09:00'],
  ['no sale if none is at its peak', [0, 2], ''],
])('the flash sale page initially selects %s', async (_name, states, chosen) => {
  const gateway = instantGateway()
  const slots = states.map((status, index) => ({ ddqTime: `2027-01-02 0${8 + index}:00:00`, status }))
  gateway.answers = {
    [slotsPath]: slots,
    '/queryFlashSaleGoods': [{ originGoodsId: '1', cashbackAmount: 3, selfSave: 8, salesVolume: 1000 }],
  }
  const requests = watchRequest('/api/roz/taoBao/queryFlashSaleGoods')
  const screen = await openPage('/pages/platform/tb-xsqg')
  await waitForRows(screen)
  expect(requests()).toEqual([{ flashSaleTime: chosen && `2027-01-02 ${chosen}:00` }])
  expect(screen.findAll('[aria-pressed=true] b').map((time) => time.text())).toEqual(chosen ? [chosen] : [])
  const row = () => screen.get('article').text()
  expect(row()).toMatch(/已抢 0\.1万件.*分享赚 3元.*购买立省8元/)

  await button(screen, '即将开抢').trigger('click')
  await waitForRows(screen)
  expect(row()).toMatch(/已抢 0\.1万件.*分享赚 3元/)
  expect(row()).not.toContain('购买立省')
})

test('a flash sale starts on time while its page is open, and is replaced by the next day’s sales', async () => {
  vi.useFakeTimers({ now: new Date('2027-01-02T07:58:00') })
  const gateway = instantGateway()
  const slots = (day: number, ...states: number[]) =>
    states.map((status, index) => ({ ddqTime: `2027-01-0${day} 0${7 + index}:00:00`, status }))
  gateway.answers = { [slotsPath]: slots(2, 1, 2), '/queryFlashSaleGoods': [{ originGoodsId: '1' }] }
  const requests = watchRequest<{ flashSaleTime: string }>('/api/roz/taoBao/queryFlashSaleGoods')
  const screen = await openPage('/pages/platform/tb-xsqg')
  await vi.advanceTimersByTimeAsync(1000)
  await button(screen, '即将开抢').trigger('click')
  const chosen = () => screen.get('[aria-pressed=true]').text()
  expect(chosen()).toBe('08:00即将开抢')
  gateway.answers[slotsPath] = slots(2, 0, 1)
  await vi.advanceTimersByTimeAsync(120_000)
  expect(chosen()).toBe('08:00疯抢中')

  gateway.answers[slotsPath] = slots(3, 1, 2)
  void nav.push('/pages/standard/index')
  await vi.advanceTimersByTimeAsync(1000)
  void nav.back()
  await vi.advanceTimersByTimeAsync(1000)
  expect(chosen()).toBe('07:00疯抢中')
  expect(requests().map(({ flashSaleTime }) => flashSaleTime.slice(8, 13))).toEqual(['02 07', '02 08', '03 07'])
})

test('each tab of the rush ranking requests its own goods', async () => {
  const requests = watchRequest<{ queryParams: object }>('/api/roz/taoBao/queryHotRanking')
  const screen = await openPage('/pages/platform/tb-fqb')
  for (const name of ['全天榜', '美妆']) {
    await waitForRows(screen)
    await button(screen, name).trigger('click')
  }
  expect(requests().map(({ queryParams }) => queryParams)).toEqual([
    { rankingType: 1, goodsType: null },
    { rankingType: 2, goodsType: null },
    { rankingType: 1, goodsType: 4 },
  ])
})

test('the countdown reports a new ranking when it is due, and requests an overdue time again after a minute', async () => {
  vi.useFakeTimers({ now: new Date('2027-01-02T08:00:00') })
  const gateway = instantGateway()
  gateway.answers = { [timePath]: { updateTime: '2027-01-02 09:05:00' } }
  const requests = watchRequest(timePath)
  const countdown = mount(RankingCountdown)
  const after = async (seconds: number) => {
    await vi.advanceTimersByTimeAsync(seconds * 1000)
    return [countdown.get('b').text(), requests().length, countdown.emitted('update')?.length ?? 0]
  }
  expect(await after(0)).toEqual(['65分00秒', 1, 0])
  expect(await after(65 * 60)).toEqual(['00分00秒', 1, 1])
  gateway.answers[timePath] = { updateTime: '2027-01-02 10:05:00' }
  expect(await after(59)).toEqual(['00分00秒', 0, 1])
  expect(await after(1)).toEqual(['59分00秒', 1, 2])
  countdown.unmount()
  expect(vi.getTimerCount()).toBe(0)
})

test('one tap reloads the ranking and its countdown after both have failed to load', async () => {
  sample.set({ offline: true })
  const screen = await openPage('/pages/platform/tb-fqb')
  const retryButton = await vi.waitFor(() => screen.get('.load-more-empty button'))
  sample.set({ offline: false })
  await retryButton.trigger('click')
  await waitForRows(screen)
  await vi.waitFor(() => expect(screen.text()).toMatch(/更新还有(?!00分00秒)\d\d分\d\d秒/))
})

test('copying a title for the search is only confirmed if it worked', async () => {
  const screen = await openPage('/pages/platform/tb-qdhb')
  await waitForRows(screen)
  setStandIns({ clipboardFails: true })
  await button(screen, '搜索下单').trigger('click')
  await vi.waitFor(() => expect(toastState).toMatchObject({ show: true, text: '复制失败' }))
  expect(screen.text()).not.toContain('标题复制成功')
  setStandIns({ clipboardFails: false })
  await button(screen, '搜索下单').trigger('click')
  await waitForText(screen, '标题复制成功')
  expect(screen.get('article h3').text()).toBe(standIns.clipboard)
})

test('the reports follow the last category of the welfare list, and going back from them loads that category', async () => {
  const tables = watchRequest<{ queryParams: { id: number } }>('/api/roz/taoBao/queryWelfareList')
  const screen = await openPage('/pages/platform/tb-flqd')
  await waitForRows(screen)
  const back = screen.get('[aria-label=上一个分类]')
  await back.trigger('click')
  await button(screen, '实时线报').trigger('click')
  await waitForText(screen, '淘宝好价播报')
  await back.trigger('click')
  await waitForText(screen, '优惠信息')
  await flushPromises()
  expect(tables().map(({ queryParams }) => queryParams.id)).toEqual([0, 5])
})
