import { expect, it } from 'vitest'
import { choiceOf, orderDates, orderRankingMetric, promotedGoodsItem } from './orderRanking'
import type { PromotedGoods } from './rankingRequests'

it.each<[number, PromotedGoods, string]>([
  [1, { gmv: 0.5 }, '已成交 ¥0.50'],
  [1, { gmv: '9999.9' }, '已成交 ¥9,999+'],
  [1, { gmv: 1_999_999 }, '已成交 ¥199w+'],
  [1, { gmv: 0 }, ''],
  [2, { orderCount: 15_678 }, '已出单1.5w+单'],
  [2, { orderCount: 0.5 }, ''],
  [2, { orderCount: '' }, ''],
  [3, { gmv: 200, commissionRate: 20, orderCount: 9, cashbackAmount: 9 }, '已赚佣金 ¥40+'],
  [3, { gmv: 200, commissionRate: null, orderCount: 3, cashbackAmount: '1.5' }, '已赚佣金 ¥4+'],
  [3, { gmv: 200 }, ''],
])('shows the figure for ranking %i of %o', (ranking, item, text) => {
  expect(orderRankingMetric(ranking, item)).toBe(text)
})

it.each<[PromotedGoods, object]>([
  [
    { price: 59.9, couponPrice: 49.9 },
    { currentPrice: '49.9', originalPrice: '59.9', couponAmount: '10' },
  ],
  [
    { price: '59.90', couponPrice: '' },
    { currentPrice: '59.9', originalPrice: '59.9', couponAmount: undefined },
  ],
  [
    { price: null, couponPrice: 9 },
    { currentPrice: '9', originalPrice: undefined, couponAmount: undefined },
  ],
  [{}, { currentPrice: undefined, originalPrice: undefined }],
])('converts the prices of %o', (item, prices) => {
  expect(promotedGoodsItem(item, 'TAOBAO')).toMatchObject(prices)
})

it('uses the first choice for an unknown value', () => {
  expect(['3', '9', undefined].map((value) => choiceOf(orderDates, value))).toEqual([3, 1, 1])
})
