import { expect, it } from 'vitest'
import { buildDouYinRecommendParams, mapDouYinRecommendItem } from './douyinRecommend'

it.each([
  [{ productId: '123' }, { productId: 123 }],
  // As numbers, these would be the ids of other products.
  [{ productId: '3541234567890123457' }, { productId: '3541234567890123457' }],
  [{ productId: '0123' }, { productId: '0123' }],
  [{ productId: 'abc', link: '口令' }, { productId: 'abc' }],
  [{ productId: '', content: '', link: '口令' }, { content: '口令' }],
  [{ link: '' }, undefined],
])('converts %o to the parameters %o', (known, params) => {
  expect(buildDouYinRecommendParams(known)).toEqual(params)
})

it("converts Douyin's item to a goods item", () => {
  expect(mapDouYinRecommendItem({ product_open_id: 'p1', price: 20, dymoney: '1.5' })).toMatchObject({
    allianceType: 'DOUYIN',
    originGoodsId: 'p1',
    currentPrice: 20,
    originalPrice: 20,
    cashbackAmount: 1.5,
  })
  expect(mapDouYinRecommendItem({ price: 20, end_price: 12, dymoney: '--' })).toMatchObject({
    currentPrice: 12,
    cashbackAmount: 0,
  })
})
