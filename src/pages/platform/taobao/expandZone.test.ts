import { flushPromises } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import type { GoodsItem } from '@/base/goodsItem'
import type { TaobaoRecord } from '@/base/taobaoRecord'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'
import { mapExpandZoneGoods } from './expandZone'

afterEach(() => {
  vi.restoreAllMocks()
})

const promotion = (promotionTitle: string, promotionDesc: string, promotionFee?: number) => ({
  promotionTitle,
  promotionDesc,
  promotionFee,
})
it.each<{ name: string; record: Partial<TaobaoRecord>; goods: GoodsItem }>([
  {
    name: 'the preferred source of each field',
    record: {
      itemBasicInfo: { pictUrl: 'https://img.example.com/1.png', annualVol: '2000+', volume: 3 },
      pricePromotionInfo: {
        finalPromotionPrice: '8.5',
        zkFinalPrice: 10,
        reservePrice: 12,
        finalPromotionPathList: [
          promotion('大促商品券', '', 9),
          promotion('店铺券', '', 3),
          promotion('88VIP专享', '95折'),
          promotion('官方补贴', '补2元'),
        ],
        morePromotionList: [promotion('淘金币抵扣', '抵3%'), promotion('88VIP', '9折')],
      },
      publishInfo: { incomeInfo: { commissionAmount: 1.1, subsidyAmount: 2.2 } },
    },
    goods: {
      image: 'https://img.example.com/1.png',
      salesVolume: '2000+',
      currentPrice: '8.5',
      originalPrice: 12,
      couponAmount: 3,
      cashbackAmount: '3.30',
      officialDiscountDesc: '95折',
      subsidyDesc: '补2元',
      taoGoldCoin: '抵3%',
    },
  },
  {
    name: 'a fallback where the preferred source is 0 or missing',
    record: {
      itemBasicInfo: { annualVol: 0, volume: 3 },
      pricePromotionInfo: { finalPromotionPrice: '0.00', zkFinalPrice: 10 },
    },
    goods: {
      salesVolume: 3,
      currentPrice: 10,
      originalPrice: 10,
      couponAmount: 0,
      cashbackAmount: '0.00',
      taoGoldCoin: '',
    },
  },
])('uses $name', ({ record, goods }) => {
  expect(mapExpandZoneGoods({ itemId: '7', ...record })).toMatchObject({
    originGoodsId: '7',
    isExpandZone: true,
    ...goods,
  })
})

it('sends only the filters that are set, and shows an empty list only after five empty pages', async () => {
  const requests = watchRequest('/api/expandZone/goodsList')
  const screen = await openPage('/pages/platform/tb-pzzq', {}, { signedIn: true })
  const tap = async (name: string) => {
    await tapButton(screen, name)
    await flushPromises()
  }
  await vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(0))
  for (const name of ['价格', '价格', '综合', '筛选']) await tap(name)
  await screen.get('[placeholder=自定最低价]').setValue('20')
  await screen.get('form.price-filter').trigger('submit')
  await flushPromises()
  const first = { pageNo: 1, pageSize: 20 }
  expect(requests().map((body) => JSON.parse(JSON.stringify(body)))).toEqual([
    first,
    { ...first, sort: 'price_desc' },
    { ...first, sort: 'price_asc' },
    first,
    { ...first, minPrice: 20 },
  ])

  await screen.get('input[type=search]').setValue(' 没有这种 ')
  await screen.get('form.search-input').trigger('submit')
  await waitForText(screen, '暂无数据')
  expect(requests().map(({ pageNo, keyword }) => [pageNo, keyword])).toEqual(
    [1, 2, 3, 4, 5].map((page) => [page, '没有这种']),
  )
})
