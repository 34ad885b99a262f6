import { expect, it } from 'vitest'
import {
  gatePrompt,
  largestAmount,
  normalizeAmountInput,
  validateWithdrawAmount,
  type WithdrawFacts,
  withdrawApplicationOf,
  withdrawProblem,
} from './withdrawRules'

const factsWith = (
  identity: object,
  account: object = {},
  { gate = 0, ...limits }: Record<string, unknown> = {},
): WithdrawFacts => ({
  identity: { identityType: 1, isCertified: 1, isAuthSubmitted: 1, authStatus: 1, ...identity },
  account: { exist: 0, channel: 0, balance: '123.45', ...account },
  limits: { minAmount: 10, maxAmount: 100, ...limits },
  config: { withdrawIdentityAuthEnable: gate as number },
})

it.each([
  ['12.5', '12'],
  ['1,200.00元', '1200'],
  ['00', ''],
  ['007', '7'],
  ['1234567890', '5'],
])('turns the typed or pasted text "%s" into the amount "%s"', (text, amount) =>
  expect(normalizeAmountInput(text, '5')).toBe(amount),
)

it.each([
  [{}, '100'],
  [{ balance: 50.9 }, '50'],
  [{ balance: 50 }, '50'],
  [{ balance: 0.5 }, ''],
  [{ balance: null }, ''],
])('returns the largest amount that can be withdrawn with %o: "%s"', (account, amount) => {
  const facts = factsWith({}, account)
  expect(largestAmount(facts)).toBe(amount)
  if (amount) expect(validateWithdrawAmount(amount, facts)).toBeUndefined()
})

it.each([
  ['', '请输入提现金额'],
  ['12.5', '提现金额须为正整数'],
  ['9', '单笔提现限额为 10 - 200 元'],
  ['10', undefined],
  ['123', undefined],
  ['124', '提现金额超出可用余额（可用余额：123.45 元）'],
  ['201', '单笔提现限额为 10 - 200 元'],
])('checks the amount "%s" with the result %s', (amount, problem) =>
  expect(validateWithdrawAmount(amount, factsWith({}, {}, { maxAmount: 200 }))).toBe(problem),
)

const bank = { channel: 1 }
it.each<[string, identity: object, account: object, gate: unknown, confirmText: string | undefined]>([
  ['a certified person', {}, {}, 0, undefined],
  ['a certified person whose new documents are being checked', { authStatus: 0 }, {}, 0, '去查看'],
  ['a person who is not certified', { isCertified: 0, authStatus: 2 }, {}, 0, '去认证'],
  ['a person who needs no certification', { isCertified: 0, authStatus: 2 }, {}, 1, undefined],
  ['a person without an account', {}, { exist: 1 }, 0, '去绑定'],
  ['a person whose account has null as `exist`', {}, { exist: null }, 0, '去绑定'],
  ['a company with an Alipay account', { identityType: 3 }, {}, 0, '去绑定'],
  ['a company with a bank card', { identityType: 3 }, bank, 0, undefined],
  ['a company with a bank card if no identity is required', { identityType: 3 }, bank, null, '去绑定'],
])('returns what %s has to do before a withdrawal', (_, identity, account, gate, confirmText) => {
  const facts = factsWith(identity, account, { gate })
  expect(gatePrompt(facts)?.confirmText).toBe(confirmText)
  // Users who are about to bind an account must still do everything else first.
  expect(gatePrompt(facts, { skipAccount: true })?.confirmText).toBe(confirmText === '去绑定' ? undefined : confirmText)
})

it('requires an invoice and its tax rate from a business, and sends both', () => {
  const facts = factsWith({ identityType: 2 })
  const form = { amount: '50', invoiceTaxRate: 3, invoiceUrl: '/1.png' }
  expect(withdrawProblem({ ...form, invoiceUrl: '' }, facts)).toBe('请上传发票')
  expect(withdrawProblem({ ...form, invoiceTaxRate: '' }, facts)).toMatch('税率')
  expect(withdrawProblem(form, facts)).toBeUndefined()
  const common = { amount: 50, arrivedAmount: 47, supportYzh: true, createContract: 1 }
  expect(withdrawApplicationOf(form, facts, 47)).toEqual({
    ...common,
    type: 2,
    invoiceTaxRate: 3,
    invoiceUrl: '/1.png',
  })
  expect(withdrawApplicationOf(form, factsWith({ identityType: 2 }, {}, { gate: 1 }), 47)).toEqual({
    ...common,
    type: 1,
  })
})
