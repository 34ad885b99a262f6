import { expect, it } from 'vitest'
import type { GoodsItem } from '@/base/goodsItem'
import { buyText, offersBuyText } from './buyText'
import { conversionRequest, purchaseRequest } from './conversion'

const goods = { originGoodsId: '1', goodsUrl: 'https://a.example/1', couponLink: 'https://a.example/c' }

it.each<[GoodsItem, param: string, toBuy?: object]>([
  [{ allianceType: 'TAOBAO', zgBtCode: 'z', traceCode: 't' }, '1', { zgBtCode: 'z', traceCode: 't' }],
  [{ allianceType: 'JD', couponAmount: 5 }, 'https://a.example/1-https://a.example/c'],
  [{ allianceType: 'JD', couponAmount: '5', couponLink: '' }, 'https://a.example/1'],
  [{ allianceType: 'JD', couponAmount: '0' }, 'https://a.example/1'],
  [{ allianceType: 'VIP', couponAmount: 0.85 }, 'https://a.example/1'],
  [{ allianceType: 'TB_LIVE', promotionId: 'live' }, '1', { param: 'live', paramType: 4 }],
  [{ allianceType: 'TB_LIVE', promotionId: '' }, '1', { paramType: 4 }],
])('converts %o with the param %s', (fields, param, toBuy = {}) => {
  const item = { ...goods, ...fields }
  const request = { allianceType: fields.allianceType, param, paramType: 0 }
  expect(conversionRequest(item)).toEqual(request)
  expect(purchaseRequest(item)).toEqual({ ...request, ...toBuy })
})

it.each([
  ['TAOBAO', true, true],
  ['TIANMAO', true, true],
  ['TB_LIVE', true, true],
  ['DOUYIN', true, true],
  ['JD', true, false],
  ['TAOBAO', false, false],
])('offersBuyText for %s (on HarmonyOS: %s) returns %s', (platform, onHarmony, byText) => {
  expect(offersBuyText(platform, onHarmony)).toBe(byText)
})

const price = { title: '栗子', originalPrice: 20, currentPrice: 9.9 }
it.each<[string, GoodsItem & { price?: number }, string]>([
  [
    'the command',
    { ...price, allianceType: 'TB_LIVE', convertedCode: '8$a$&:// ', convertedUrl: 'https://a.example/1' },
    '栗子\n原价：20\n💸券后：9.9💰\n--------\n💫复制8$a$&:// ,打开【手机淘宝】即可领券下单/',
  ],
  [
    'the link if there is no command',
    { title: '栗子', price: 8, allianceType: 'DOUYIN', convertedUrl: 'https://a.example/1' },
    '栗子\n💸券后：8💰\n--------\nhttps://a.example/1,打开【手机抖音】即可领券下单/',
  ],
])('buyText contains %s', (_, item, text) => {
  expect(buyText(item)).toBe(text)
})
