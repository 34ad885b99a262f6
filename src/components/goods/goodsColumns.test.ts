import { expect, test } from 'vitest'
import type { GoodsItem } from '@/base/goodsItem'
import { cardHeight, goodsColumns } from './goodsColumns'

const threeBadges: GoodsItem = { cashbackAmount: '1.2', couponAmount: 5, subsidyDesc: '百亿补贴' }

test.each<[GoodsItem, number]>([
  [{ cashbackAmount: 0, couponAmount: '0', taoGoldCoin: '' }, 560],
  [{ cashbackAmount: '1.2' }, 604],
  [threeBadges, 648],
  [{ ...threeBadges, officialDiscountDesc: '官方立减', taoGoldCoin: '淘金币' }, 692],
])('calculates the height of a card with %o', (item, height) => {
  expect(cardHeight(item)).toBe(height)
})

test('adds each item to the shorter column, even if the same goods occur twice', () => {
  const list = [{ originGoodsId: 'a' }, { originGoodsId: 'b', ...threeBadges }, { originGoodsId: 'a' }, {}]
  const columns = goodsColumns<GoodsItem>(list, cardHeight)
  expect(columns.map(({ height, cards }) => [height, ...cards.map(({ key, top }) => `${key} ${top}`)])).toEqual([
    [1120, 'a 0', 'left-1 560'],
    [1208, 'b 0', 'right-1 648'],
  ])
  expect(goodsColumns<GoodsItem>(null, cardHeight).map(({ cards }) => cards)).toEqual([[], []])
})
