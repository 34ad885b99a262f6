import { afterEach, expect, test, vi } from 'vitest'
import { installRouterGuard } from '@/app/guard'
import type { GoodsItem } from '@/base/goodsItem'
import { parkGoodsInfoTemp } from '@/common/jumps/openGoods'
import { setStandIns, standIns } from '@/platform/standIns'
import { hideToast, nav } from '@/router'
import { toastState } from '@/router/toast'
import { useUserStore } from '@/store/modules/user'
import { detailOf, oddGoods, searchGoods } from '../../../gateway/data/goods'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

const taobao = searchGoods({ platform: 'TAOBAO', filter: ({ couponAmount }) => couponAmount })[0]!
const jd = searchGoods({ platform: 'JD' })[0]!

const open = ({ originGoodsId: id, allianceType: platform }: GoodsItem) =>
  openPage('/pages/goods/detail', { id, platform }, { signedIn: true })

afterEach(() => {
  hideToast()
  vi.restoreAllMocks()
})

test("shows the list's data at once, then the rest", async () => {
  sample.set({ delay: 100 })
  parkGoodsInfoTemp(taobao)
  const footprints = watchRequest('/api/userGoodsFootprint/add')
  const screen = await open(taobao)
  expect(screen.text()).toContain(taobao.title)
  expect(screen.get('.price-strip').text()).toContain(`券后 ¥${taobao.currentPrice}`)
  expect(screen.text()).not.toContain('历史到手价走势')

  await waitForText(screen, '历史到手价走势')
  expect(screen.text()).toContain(`1/${detailOf(taobao).imageUrls.length}`)
  expect(screen.text()).toContain('相似好物')
  expect(footprints()).toHaveLength(1)

  // The share page isn't opened: it would cache the operators' templates, which a later test changes.
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  await screen.get('[aria-label=分享]').trigger('click')
  const query = { id: taobao.originGoodsId, platform: 'TAOBAO', coverImage: taobao.image }
  await vi.waitFor(() => expect(push).toHaveBeenCalledWith('/pages/goods/share', query))

  // Other goods don't show the data of these.
  expect((await open(jd)).text()).not.toContain(taobao.title)
})

test("keeps the list's values where the response has null", async () => {
  sample.set({ briefDetails: true })
  const requests = watchRequest('/api/convertLink/platformLinkConversion')
  parkGoodsInfoTemp(jd)
  const screen = await open(jd)
  await waitForText(screen, '相似好物')
  await screen.get('.goods-detail-shop').trigger('click')
  await vi.waitFor(() =>
    expect(requests()).toMatchObject([{ allianceType: 'JD', param: expect.stringMatching(/^http/) }]),
  )
})

test('adds the goods to the favourites only once after two taps', async () => {
  const requests = watchRequest('/api/userGoodsCollection/add')
  const screen = await open(taobao)
  await waitForText(screen, taobao.title)
  await tapButton(screen, '收藏')
  await tapButton(screen, '收藏')
  await waitForText(screen, '已收藏')
  expect(requests()).toHaveLength(1)
  expect(screen.get('.detail-footer [aria-pressed=true]').text()).toBe('收藏')
})

test('keeps a favourite when the user taps the still empty heart before the goods have loaded', async () => {
  const removals = watchRequest('/api/userGoodsCollection/cancelCollection')
  let screen = await open(taobao)
  await tapButton(screen, '收藏')
  await waitForText(screen, '已收藏')
  screen.unmount()
  hideToast()
  sample.set({ delay: 1000 })
  screen = await open(taobao)
  await tapButton(screen, '收藏')
  await waitForText(screen, '已收藏')
  expect(removals()).toEqual([])
})

test('subscribes to a price only if the user allows notifications', async () => {
  setStandIns({ permissions: { '*': 'refused' } })
  const subscriptions = watchRequest('/api/goodsDetail/subscribeGetGoodsDetail')
  const screen = await open(taobao)
  await waitForText(screen, '低于此价格通知我')
  await screen.get('.price-alert input').setValue('015.5')
  await tapButton(screen, '+ 订阅')
  await waitForText(screen, '通知权限申请')
  await tapButton(screen, '去授权')
  await waitForText(screen, '去设置')
  expect(subscriptions()).toEqual([])
  await tapButton(screen, '取消')

  setStandIns({ permissions: { '*': 'granted' } })
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000)
  await tapButton(screen, '+ 订阅')
  await waitForText(screen, '已开启价格变化订阅')
  await tapButton(screen, '我知道了')
  const price = screen.get('.price-alert input')
  await price.setValue('12')
  await waitForText(screen, '更新订阅')
  await price.setValue('15.5')
  await tapButton(screen, '已订阅')
  await waitForText(screen, '已取消订阅')
  expect(screen.get<HTMLInputElement>('.price-alert input').element.value).toBe('')
})

test("copies the text from the operators' template, or a link if there is none", async () => {
  setStandIns({ clipboard: '' })
  sample.set({ parameters: { 'app.custom.copywriting': { TAOBAO: { short: '<栗舟> #短标题# #淘口令#' } } } })
  let screen = await open(taobao)
  await waitForText(screen, '口令')
  await waitForText(screen, taobao.title)
  await tapButton(screen, '口令')
  await waitForText(screen, '已复制到剪切板')
  expect(standIns.clipboard).toMatch(new RegExp(`^<栗舟> ${taobao.shortTitle} .+://`))

  screen.unmount()
  hideToast()
  screen = await open(jd)
  await waitForText(screen, jd.title)
  await tapButton(screen, '链接')
  await waitForText(screen, '已复制到剪切板')
  // The link contains the user's own code.
  expect(standIns.clipboard).toMatch(/^https?:\S+\?u=\w+$/)
})

test('says that goods are sold out, and offers to repeat a failed request', async () => {
  const priceTrends = watchRequest('/api/goodsDetail/getPriceTrendV2')
  let screen = await open(oddGoods.soldOut)
  await waitForText(screen, '该商品未参与推广或已下架～')
  expect(priceTrends()).toEqual([])

  screen.unmount()
  sample.set({ failures: { '/api/goodsDetail/getGoodsDetail': 500 } })
  screen = await open(taobao)
  await waitForText(screen, '商品详情加载失败')
  sample.set({ failures: {} })
  await tapButton(screen, '重新加载')
  await waitForText(screen, taobao.title)
})

test('loads the rest of the page, too, when an action loads the goods after a failure', async () => {
  sample.set({ failures: { '/api/goodsDetail/getGoodsDetail': 500 } })
  parkGoodsInfoTemp(taobao)
  const screen = await open(taobao)
  await waitForText(screen, '商品详情加载失败')
  sample.set({ failures: {} })
  await tapButton(screen, '收藏')
  await waitForText(screen, '历史到手价走势')
})

test('shows no toast when a request for additional data fails', async () => {
  toastState.text = ''
  sample.set({ failures: { '/api/goodsDetail/getPriceTrendV2': { status: 502 } } })
  const screen = await open(taobao)
  await waitForText(screen, '相似好物')
  expect(toastState.text).toBe('')
})

test('asks for the JD authorisation first, and loads JD goods once it is given', async () => {
  sample.set({ refusedPlatforms: ['JD'] })
  const requests = watchRequest('/api/goodsDetail/getGoodsDetail')
  const screen = await open(jd)
  await vi.waitFor(() =>
    expect(nav.pages().map(({ route }) => route)).toEqual(['pages/goods/detail', 'pages/full-screen/auth']),
  )
  expect(requests()).toEqual([])
  useUserStore().userInfo.jdAuth = 1
  await waitForText(screen, jd.title)
})

test('starts the purchase at the first tap after a login, even before the profile has loaded', async () => {
  installRouterGuard()
  const screen = await open(taobao)
  await waitForText(screen, '自购省')
  useUserStore().userInfo = {}
  await screen.get('.detail-footer-buy').trigger('click')
  await waitForText(screen, '正在跳转淘宝')
  expect(nav.topRoute()).toBe('pages/goods/detail')
})
