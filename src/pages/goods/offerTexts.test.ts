import { expect, test } from 'vitest'
import { couponEndText, displayedPrice, ownSaving, subsidyText, upgradeText } from './offerTexts'

test.each([
  [{ minRebate: 0, maxDiscount: '50.00' }, '最高0% 优惠50元'],
  [{ maxRebate: 15, minRebate: 5, maxDiscount: 0, minDiscount: 3 }, '最高15%'],
  [{ minDiscount: 12.5 }, '优惠12.5元'],
  [{}, ''],
])('formats the subsidy %o as "%s"', (subsidy, text) => expect(subsidyText(subsidy)).toBe(text))

test.each([
  [3, '当前为V3，可得佣金约¥2.5'],
  [2, '现在升级V3，最高可得佣金约¥2.5'],
  [1, '现在升级V2，最高可得佣金约¥2.5'],
  [undefined, '现在升级，最高可得佣金约¥2.5'],
])('shows a user of level %s the text "%s"', (level, text) => expect(upgradeText(level, 2.5)).toBe(text))

test.each([
  ['shareList', 19.9, 19.9],
  ['shareList', 0, 0],
  ['shareList', '', 30],
  ['shareList', undefined, 30],
  [undefined, 19.9, 30],
])('for goods opened from %s with the price %s there, the displayed price is %s', (from, realPrice, price) =>
  expect(displayedPrice({ currentPrice: 30 }, { realPrice }, from)).toBe(price),
)

test('formats the end of a coupon from a text or a timestamp, and returns an empty text without one', () => {
  const end = '2026-06-18 23:59:59'
  expect([end, new Date(end).getTime(), undefined].map(couponEndText)).toEqual(['06月18日前使用', '06月18日前使用', ''])
})

test("returns the gateway's saving, otherwise the coupon, and undefined if the user has compared prices", () => {
  const goods = { selfSave: 8, couponAmount: 5 }
  expect([ownSaving(goods, false), ownSaving({ couponAmount: 5 }, false), ownSaving(goods, true)]).toEqual([
    8,
    5,
    undefined,
  ])
})
