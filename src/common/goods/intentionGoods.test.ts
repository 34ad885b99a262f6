import { expect, it } from 'vitest'
import { mapIntentionItems, toItemList } from './intentionGoods'

const entry = { itemId: 7, goodsInfo: { title: '栗子' } }

it.each([
  [[entry, null], [entry]],
  [{ items: [entry, null, entry] }, [entry, entry]],
  [{ resultList: [entry] }, [entry]],
  ['text', []],
  [null, []],
])('finds the entries in %o', (data, entries) => {
  expect(toItemList(data)).toEqual(entries)
})

it('reads the field names of every source', () => {
  const goods = mapIntentionItems([
    {
      itemId: 7,
      goodsInfo: {
        mainImage: 'https://img.test/a.png',
        couponAmount: 'none',
        commissionAmount: '3.5',
        price: '9.9',
        annualVol: 12,
      },
    },
    { itemId: 8 },
    {
      itemId: 9,
      goodsInfo: {
        productId: '3766102341112222333',
        allianceType: 'DOUYIN',
        image: 'https://img.test/b.png',
        currentPrice: 0,
      },
    },
  ])
  expect(goods).toMatchObject([
    {
      allianceType: 'TAOBAO',
      originGoodsId: '7',
      image: 'https://img.test/a.png',
      couponAmount: 0,
      cashbackAmount: 3.5,
      currentPrice: '9.9',
      salesVolume: 12,
    },
    { allianceType: 'DOUYIN', originGoodsId: '3766102341112222333', currentPrice: 0 },
  ])
})
