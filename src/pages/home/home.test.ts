import { flushPromises } from '@vue/test-utils'
import { expect, it, test, vi } from 'vitest'
import { effectScope, nextTick } from 'vue'
import { connectSession } from '@/app/session'
import { colorWithOpacity } from '@/base/colors'
import { apiClient } from '@/common/service/client'
import { setStandIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { useSystemStore } from '@/store/modules/system'
import { sample } from '../../../gateway/state'
import { signIn } from '../../../test/openPage'
import { useHomeFeed } from './homeFeed'
import { iconPageHeight, iconPages } from './iconPages'
import { bubbleStyleToCss, normalizeBubbleStyle, parseBubbleNavConfig, parseNoticeBarConfig } from './noticeAndBubbles'
import { mapTaobaoGuessItem } from './taobaoGuess'
import { useHomeBlocks } from './useHomeBlocks'

const category = (count: number, pageSizes?: number[]) => ({
  categoryType: 1,
  categoryTypeName: '',
  pageSizes,
  items: Array.from({ length: count }, () => ({})),
})

it.each([
  [30, [8, 10], [8, 10, 12]],
  [5, [8, 10], [5]],
  [45, undefined, [20, 20, 5]],
  [0, undefined, [0]],
])('splits %i icons with the page sizes %o into pages of %o', (count, sizes, expected) => {
  expect(iconPages([category(count, sizes)]).map(({ items }) => items.length)).toEqual(expected)
})

it('calculates the height of a page of icons', () => {
  expect([0, 5, 6, 20].map((count) => iconPageHeight({ category: 0, items: category(count).items }))).toEqual([
    212, 212, 372, 692,
  ])
})

it('converts a Taobao record without rounding errors in its amounts', () => {
  const item = mapTaobaoGuessItem({
    itemId: '1',
    itemBasicInfo: { shortTitle: '栗子', pictUrl: 'https://a.example/1.png' },
    pricePromotionInfo: {
      zkFinalPrice: '230',
      morePromotionList: [{ promotionTitle: '店铺券', promotionDesc: '满200减30' }],
    },
    publishInfo: { incomeInfo: { commissionAmount: 1.005, subsidyAmount: 0 } },
  })
  expect(item).toMatchObject({
    title: '栗子',
    image: 'https://a.example/1.png',
    currentPrice: 230,
    couponAmount: 30,
    cashbackAmount: 1.01,
  })
  expect(mapTaobaoGuessItem({ itemId: '2' })).toMatchObject({ currentPrice: 0, couponAmount: 0, cashbackAmount: 0 })
})

it.each([
  ['#f00', 50, 'rgba(255, 0, 0, 0.5)'],
  ['rgba(1,2,3,0.9)', 100, 'rgba(1, 2, 3, 1)'],
  ['red', 30, 'red'],
  ['', 120, 'rgba(255, 255, 255, 1)'],
])('turns the colour "%s" at %i percent opacity into "%s"', (color, percent, expected) => {
  expect(colorWithOpacity(color, percent)).toBe(expected)
})

it('parses the operators’ settings for the notice bar and the bubbles', () => {
  expect(parseNoticeBarConfig({ bottom_notify_status: '1', bottom_notify_content: '公告' })).toMatchObject({
    isOn: true,
    content: '公告',
    background: 'rgba(0, 0, 0, 0.07)',
  })
  expect(parseNoticeBarConfig([])).toMatchObject({ isOn: false, content: '' })
  const bubble = (content: string, weight?: number, status: unknown = '1') => ({ content, weight, status })
  const shown = (list: unknown[]) => parseBubbleNavConfig({ status: 1, list }).map(({ content }) => content)
  expect(shown([bubble('a', 1), bubble('b', 5), bubble('c', 3), bubble(' ', 9), bubble('d', 9, 2)])).toEqual([
    'b',
    'c',
    'a',
  ])
  expect(shown([bubble('a'), bubble('b'), bubble('c')])).toEqual(['c', 'b', 'a'])
  const css = bubbleStyleToCss(normalizeBubbleStyle({ cssExtra: 'font-weight: 700; border-width: 4rpx' }))
  expect(css).toMatchObject({ 'font-weight': '700', 'border-width': '0' })
})

test('keeps the saved data of blocks that fail to load, and sets `haveBlocksFailed` when nearly all of them fail', async () => {
  connectSession()
  const { blocks, haveBlocksFailed, loadHomeUpperSection } = useHomeBlocks()
  await loadHomeUpperSection()
  expect(blocks.activityList).toHaveLength(4)
  expect(blocks.hotGoodsData.map(({ length }) => length)).toEqual([3, 3, 3])

  sample.set({
    failures: {
      '/api/homePage/getHomeUpperSection': 500,
      '/api/homePage/getHotSellingGoods': 500,
      '/api/mktPukBanner/queryHeadlines': 500,
    },
  })
  await loadHomeUpperSection()
  expect([blocks.activityList.length, blocks.hotGoodsData.length, haveBlocksFailed.value]).toEqual([4, 0, true])
  expect(storage.get('homeData')).toMatchObject({
    hotGoodsData: [expect.anything(), expect.anything(), expect.anything()],
  })
})

const personalGoods = '/api/homePage/getTaoBaoGuessYouLike'
const generalGoods = '/api/homePage/getTaoBaoRecommendGoods'

/**
 * The home page's feed for a user who agreed to personal recommendations. `requests` returns the
 * paths of all requests for it.
 */
function openPersonalFeed() {
  connectSession()
  signIn()
  const request = vi.spyOn(apiClient, 'request').mockClear()
  const requests = () => request.mock.calls.map(([{ url }]) => url)
  const scope = effectScope()
  const feed = scope.run(useHomeFeed)!
  const loaded = (count: number) => vi.waitFor(() => expect(feed.getCurrentState().data).toHaveLength(count))
  return { feed, requests, loaded, scope }
}

test('shows personal goods first to a user who agreed to them, then the general ones', async () => {
  useSystemStore().setAdvertisingIdAction({ advertisingId: 'id', advertisingType: 'oaid' })
  const { feed, requests, loaded, scope } = openPersonalFeed()
  await loaded(20)
  await feed.loadNextPage()
  await feed.loadNextPage()
  await loaded(50)
  expect(requests()).toEqual([personalGoods, personalGoods, personalGoods, generalGoods])

  void feed.switchTab('pdd')
  await nextTick()
  await flushPromises()
  await vi.waitFor(() => expect(feed.getCurrentState().data[0]?.allianceType).toBe('PDD'))
  scope.stop()
})

test('loads general goods without waiting for the advertising id, and personal ones once it is known', async () => {
  setStandIns({ deviceIds: 'never' })
  const { requests, loaded, scope } = openPersonalFeed()
  await flushPromises()
  expect(requests()).toEqual([generalGoods])
  await loaded(20)
  useSystemStore().setAdvertisingIdAction({ advertisingId: 'id', advertisingType: 'oaid' })
  await nextTick()
  await flushPromises()
  expect(requests()).toEqual([generalGoods, personalGoods])
  scope.stop()
})
