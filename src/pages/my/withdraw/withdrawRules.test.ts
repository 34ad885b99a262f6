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

const factsWith = (identity: object, account: object = {}, { gate = 0, ...limits }: Record<string, unknown> = {}): WithdrawFacts => ({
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
])('keeps whole yuan of a typed or pasted text: %s', (text, amount) => expect(normalizeAmountInput(text, '5')).toBe(amount))

it.each([
  [{}, '100'],
  [{ balance: 50.9 }, '50'],
  [{ balance: 50 }, '50'],
  [{ balance: 0.5 }, ''],
  [{ balance: null }, ''],
])('takes out all that can be taken at once: %o', (account, amount) => {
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
])('an amount of "%s": %s', (amount, problem) =>
  expect(validateWithdrawAmount(amount, factsWith({}, {}, { maxAmount: 200 }))).toBe(problem),
)

const bank = { channel: 1 }
it.each<[string, identity: object, account: object, gate: unknown, confirmText: string | undefined]>([
  ['a certified person', {}, {}, 0, undefined],
  ['new papers of who is certified', { authStatus: 0 }, {}, 0, '去查看'],
  ['not certified', { isCertified: 0, authStatus: 2 }, {}, 0, '去认证'],
  ['not certified, but nobody asks', { isCertified: 0, authStatus: 2 }, {}, 1, undefined],
  ['no account', {}, { exist: 1 }, 0, '去绑定'],
  ['an account that is told as null', {}, { exist: null }, 0, '去绑定'],
  ['a company with Alipay', { identityType: 3 }, {}, 0, '去绑定'],
  ['a company with its card', { identityType: 3 }, bank, 0, undefined],
  ['a company with its card, but nobody asks for an identity', { identityType: 3 }, bank, null, '去绑定'],
])('who has to do something first: %s', (_, identity, account, gate, confirmText) => {
  const facts = factsWith(identity, account, { gate })
  expect(gatePrompt(facts)?.confirmText).toBe(confirmText)
  // Whoever binds an account is asked for everything else.
  expect(gatePrompt(facts, { skipAccount: true })?.confirmText).toBe(confirmText === '去绑定' ? undefined : confirmText)
})

it('a business needs an invoice with its rate, and sends both', () => {
  const facts = factsWith({ identityType: 2 })
  const form = { amount: '50', invoiceTaxRate: 3, invoiceUrl: '/1.png' }
  expect(withdrawProblem({ ...form, invoiceUrl: '' }, facts)).toBe('请上传发票')
  expect(withdrawProblem({ ...form, invoiceTaxRate: '' }, facts)).toMatch('税率')
  expect(withdrawProblem(form, facts)).toBeUndefined()
  const common = { amount: 50, arrivedAmount: 47, supportYzh: true, createContract: 1 }
  expect(withdrawApplicationOf(form, facts, 47)).toEqual({ ...common, type: 2, invoiceTaxRate: 3, invoiceUrl: '/1.png' })
  expect(withdrawApplicationOf(form, factsWith({ identityType: 2 }, {}, { gate: 1 }), 47)).toEqual({
    ...common,
    type: 1,
  })
})
