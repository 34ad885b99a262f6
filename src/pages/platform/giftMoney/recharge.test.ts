import { expect, it } from 'vitest'
import { formatFeeRate, isBalanceInsufficient, rechargeProblem } from './recharge'

it.each([
  [1, '', true],
  [1.01, '', false],
  [1.01, '1', false],
  ['50', '60', true],
  [50, '50', false],
  [undefined, '', true],
])('checks whether a balance of %s is too low for "%s": %s', (balance, amount, isShort) => {
  expect(isBalanceInsufficient(balance, amount)).toBe(isShort)
})

it('formats the fee rate, which is 1% by default', () => {
  expect([0.6, '1.5', 2, 0, undefined, -1].map(formatFeeRate)).toEqual(['0.6%', '1.5%', '2%', '0%', '1%', '1%'])
})

it('checks the agreement before the minimum amount', () => {
  expect([
    rechargeProblem('', false),
    rechargeProblem('0.5', false),
    rechargeProblem('0.5', true),
    rechargeProblem('1', true),
  ]).toEqual(['', '请先阅读并同意礼金服务协议', '充值金额不能小于1元', undefined])
})
