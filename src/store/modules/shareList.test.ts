import { expect, test } from 'vitest'
import { normalizeShareGoods, useShareListStore } from './shareList'

test('converts a material to an item of a share list', () => {
  const material = {
    originGoodsId: 12,
    platformType: '',
    allianceType: 'JD',
    goodsUrl: 'cover.png',
    itemUrl: 'https://a.cn',
    realPrice: 0,
    currentPrice: 9.9,
    couponAmount: 5,
    cashBackAmount: null,
    cashbackAmount: 1,
    content: '<b>好物</b><br/>https://b.cn&nbsp;<BR>&nbsp;',
  }
  expect(normalizeShareGoods(material)).toEqual({
    originGoodsId: '12',
    allianceType: 'JD',
    title: '',
    image: 'cover.png',
    goodsUrl: 'https://a.cn',
    realPrice: 0,
    originalPrice: 0,
    couponPrice: 5,
    estimatedMoney: 1,
    storeName: '',
    salesVolume: 0,
    showCoupon: true,
    link: false,
    reasons: [
      { id: expect.stringMatching(/^sl_\d+_\w+$/), type: 'text', title: '好物' },
      { id: expect.any(String), type: 'link', title: 'https://b.cn', url: 'https://b.cn' },
    ],
  })
})

test.each([undefined, null, '', 0, '0', 'null'])('returns undefined for a record with the id %j', (originGoodsId) => {
  expect(normalizeShareGoods({ originGoodsId })).toBeUndefined()
})

test('adds each item of a batch once, with copies of the shared reasons that have their own ids', () => {
  const store = useShareListStore()
  store.setPendingFromMomentBatch(
    [{ originGoodsId: '1', title: 'first' }, { originGoodsId: '1' }, {}, { originGoodsId: '2' }],
    '好物',
  )
  expect(store.pendingGoods.map(({ originGoodsId, title }) => originGoodsId + title)).toEqual(['1first', '2'])
  const reasons = store.pendingGoods.flatMap((goods) => goods.reasons)
  expect(reasons.map(({ title }) => title)).toEqual(['好物', '好物'])
  expect(new Set(reasons.map(({ id }) => id)).size).toBe(2)
  expect(store.fromMoment).toBe(true)
})
