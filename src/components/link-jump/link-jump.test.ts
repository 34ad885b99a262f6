import { flushPromises, type VueWrapper } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { GoodsItem } from '@/base/goodsItem'
import { buy } from '@/common/purchase'
import { closePurchase, purchase } from '@/common/purchase/current'
import { isOwnText } from '@/platform/clipboard'
import { handedOver, setStandIns, standIns } from '@/platform/standIns'
import { hideToast, nav } from '@/router'
import { usePopupStore } from '@/store/modules/popup'
import { useUserStore } from '@/store/modules/user'
import { findGoods, oddGoods, searchGoods } from '../../../gateway/data/goods'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import './index.vue' // the app loads it with the first purchase

vi.mock('@/router/pageFiles', () => ({ loadPage: async () => () => null, reloadWhenOutdated: () => {} }))

const goodsOf = (platform: GoodsItem['allianceType']) => searchGoods({ platform })[0]!
const harmony = { romName: 'HarmonyOS', romVersion: '4.2.0' }

let screen: VueWrapper
/** The text of all popups that the user sees over the page. */
const shown = () =>
  screen
    .findAll('.van-popup')
    .filter((popup) => popup.isVisible())
    .map((popup) => popup.text())
    .join()
const waitUntil = (check: () => void) => vi.waitFor(check, { interval: 5 })
/** Advances the app's fake timers until the check passes. */
const advanceUntil = (check: () => void) =>
  waitUntil(() => {
    vi.advanceTimersByTime(100)
    check()
  })

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  screen = await openPage('/pages/home/index', {}, { signedIn: true })
})
afterEach(() => {
  closePurchase()
  hideToast()
  vi.useRealTimers()
})

it.each<[string, GoodsItem, jumpScreen: string, opened: RegExp]>([
  [
    'JD and shows the rebate',
    { ...goodsOf('JD'), cashbackAmount: 0, shareEarnings: 2.5 },
    '正在跳转京东下单约返 2.5 元到手佣金会根据实付金额发生变化',
    /^openApp.jdMobile:/,
  ],
  [
    'Taobao with the long link',
    { ...goodsOf('TAOBAO'), cashbackAmount: 0, shareEarnings: 0 },
    '正在跳转淘宝',
    /^taobao:.*long%3D1$/,
  ],
  [
    'Tmall with the plain link',
    { ...goodsOf('TIANMAO'), cashbackAmount: 0, shareEarnings: 0 },
    '正在跳转',
    /^taobao:.*u%3DLZ8001$/,
  ],
  [
    'a link that came with the item',
    { allianceType: 'PDD', convertedUrl: 'x', schemeUrl: 'pinduoduo://1' },
    '正在跳转拼多多',
    /^pinduoduo:\/\/1$/,
  ],
])('opens %s, and ignores a second tap', async (_, goods, jumpScreen, opened) => {
  const onClose = vi.fn()
  void buy(goods, { onClose })
  void buy(goods, { onClose })
  await waitUntil(() => expect(shown()).toBe(jumpScreen))
  await advanceUntil(() => expect(handedOver).toEqual([expect.stringMatching(opened)]))
  expect(shown()).toBe('')
  expect(onClose).toHaveBeenCalledOnce()
})

it.each([true, false])(
  'closing the jump screen ends the purchase, whether it dims the page or not (%s)',
  async (hasOverlay) => {
    void buy(goodsOf('JD'), { hasOverlay })
    await waitUntil(() => expect(shown()).toContain('京东'))
    await screen.get('.van-overlay').trigger('click')
    expect(shown()).toContain('京东')
    vi.advanceTimersByTime(600)
    await screen.get('.van-overlay').trigger('click')
    expect(shown()).toBe('')
    void buy(goodsOf('PDD'))
    await advanceUntil(() => expect(handedOver).toEqual([expect.stringMatching(/^pinduoduo:/)]))
  },
)

it.each<[string, GoodsItem, toastText: string, page: string]>([
  ['asks for the authorisation', goodsOf('JD'), '', 'pages/full-screen/auth'],
  [
    'shows why the link conversion failed',
    oddGoods.notPromoted,
    '该商品暂不支持推广，换一件看看吧',
    'pages/home/index',
  ],
])('%s and opens nothing', async (_, goods, toastText, page) => {
  useUserStore().userInfo.jdAuth = 0
  const onClose = vi.fn()
  void buy(goods, { onClose })
  await advanceUntil(() => expect(onClose).toHaveBeenCalledOnce())
  await waitUntil(() => expect(nav.topRoute()).toBe(page))
  await flushPromises()
  expect(shown()).toBe(toastText)
  expect(handedOver).toEqual([])
})

it("shows a text to paste when Taobao can't open links", async () => {
  setStandIns({ ...harmony, clipboard: '' })
  const events: string[] = []
  const goods = goodsOf('TAOBAO')
  void buy(goods, { onClose: () => events.push('close'), onCloseGoodsPopup: () => events.push('make room') })
  await waitUntil(() => expect(shown()).toBe('请求中...'))
  await advanceUntil(() => expect(shown()).toContain(goods.title))
  expect(shown()).toContain('点击去购买，打开【  】即可')

  await tapButton(screen, '去购买')
  await vi.waitFor(() =>
    expect(standIns.clipboard).toMatch(/\n💫复制8\$\w+\$:\/\/ CZ0001,打开【手机淘宝】即可领券下单\/$/),
  )
  expect(usePopupStore().isNotClearClipboard).toBe(true)
  expect(isOwnText(standIns.clipboard)).toBe(true)
  await advanceUntil(() => expect(events).toEqual(['make room', 'close']))
  expect(purchase.stage).toBe('none')
  await flushPromises()
  expect(usePopupStore().isNotClearClipboard).toBe(false)
  expect(handedOver).toEqual([])
})

it('opens JD on HarmonyOS as on other phones, and hides the loading indicator when there is no link', async () => {
  setStandIns(harmony)
  void buy(goodsOf('JD'))
  await waitUntil(() => expect(shown()).toBe('请求中...'))
  await advanceUntil(() => expect(handedOver).toEqual([expect.stringMatching(/^openApp.jdMobile:/)]))
  sample.set({ offline: true })
  void buy(findGoods(goodsOf('TAOBAO').originGoodsId)!)
  await advanceUntil(() => expect(purchase.stage).toBe('none'))
  await flushPromises()
  expect(shown()).toBe('网络错误,请求超时')
})

it('the back button ends a purchase on HarmonyOS', async () => {
  setStandIns(harmony)
  const onClose = vi.fn()
  void buy(goodsOf('JD'), { onClose })
  await waitUntil(() => expect(shown()).toBe('请求中...'))
  await nav.userBack()
  await waitUntil(() => expect(onClose).toHaveBeenCalledOnce())
  for (let second = 0; second < 3; second++) {
    vi.advanceTimersByTime(1000)
    await flushPromises()
  }
  expect([shown(), handedOver]).toEqual(['', []])
})
