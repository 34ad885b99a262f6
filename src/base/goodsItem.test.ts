import { expect, test } from 'vitest'
import { couponText, salesText } from './goodsItem'

test.each([
  [0.85, 'VIP', '8.5折'],
  [0.57, 'VIP', '5.7折'],
  ['5.50', 'TAOBAO', '5.50元'],
  [0, 'TAOBAO', ''],
  [undefined, 'VIP', ''],
])('shows a coupon of %j on %s as "%s"', (amount, platform, text) => {
  expect(couponText(amount, platform)).toBe(text)
})

test('shows sales in 万 with one or two decimals, and 0 when the number is missing', () => {
  expect([salesText(12_345, 1), salesText(12_345, 2), salesText(undefined, 1)]).toEqual([
    '已售1.2万',
    '已售1.23万',
    '已售0',
  ])
})
