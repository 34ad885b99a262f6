import { expect, it } from 'vitest'
import { accountFormOf, alipayAccountOf, alipayProblem, savedFields } from './payoutAccountForm'

const names = { realName: '李栗', legalPersonName: '王板', companyName: '栗树湾公司' }

it.each([
  ['a user who needs no identity', 3, 1, { form: 'alipay' }],
  ['a missing setting', 3, undefined, { form: 'alipay' }],
  ['a person', 1, 0, { form: 'alipay', name: '李栗' }],
  ['an individual business', 2, 0, { form: 'alipay', name: '王板' }],
  ['a company', 3, 0, { form: 'bank', name: '栗树湾公司' }],
  ['a user without an identity', undefined, 0, { form: 'none' }],
])(
  'returns the form for %s (identityType %s, withdrawIdentityAuthEnable %s)',
  (_, identityType, withdrawIdentityAuthEnable, form) => {
    expect(accountFormOf({ ...names, identityType }, { withdrawIdentityAuthEnable })).toEqual(form)
  },
)

it('accepts a phone number or an e-mail address as an Alipay account', () => {
  const good = ['13800138000', 'a.b_c%d+e-f@mail.example.com']
  const bad = ['23800138000', '138001380001', '1380013800', 'a@b.c', 'a@mail', 'a b@mail.com', '栗@mail.com']
  expect(good.map(alipayProblem)).toEqual([undefined, undefined])
  expect(new Set(bad.map(alipayProblem))).toEqual(new Set(['支付宝账号格式需是手机号或邮箱']))
})

it.each([
  ['139 0013 9000', '13900139000'],
  ['+86 139-0013-9000', '13900139000'],
  ['１３９００１３９０００', '13900139000'],
  [' a-b@mail.com ', 'a-b@mail.com'],
])('turns the typed text "%s" into the account %s', (typed, account) => {
  expect([alipayAccountOf(typed), alipayProblem(account)]).toEqual([account, undefined])
})

it('fills the form with the bound account if there is one', () => {
  const account = { realName: '李栗', withdrawTo: '13800138000', bankNo: '6222' }
  expect(savedFields({ exist: 0, ...account }, { form: 'alipay' })).toEqual({
    realName: '李栗',
    alipayAccount: '13800138000',
  })
  expect(savedFields({ exist: 0, ...account }, { form: 'bank', name: '' })).toEqual({
    bankNo: '6222',
    bankName: '',
    bankBranchName: '',
  })
  expect(savedFields({ exist: 1, ...account }, { form: 'alipay' })).toEqual({})
})
