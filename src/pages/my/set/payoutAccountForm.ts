import { type IdentityStatus, identityTypes, type WithdrawConfig } from '@/common/service/account'
import type { WithdrawAccount } from '@/common/service/withdrawAccount'

/** The fields in which the user enters the account that will receive their money. */
export const emptyAccountForm = {
  realName: '',
  alipayAccount: '',
  smsCode: '',
  bankNo: '',
  bankName: '',
  bankBranchName: '',
}

export const nameProblem = (name: string): string | undefined => {
  if (!name.trim()) return '请输入真实姓名'
  if (name.length > 100) return '真实姓名长度不合法'
}
/**
 * Cleans up a typed or pasted account: an e-mail address, or a phone number with or without a country
 * code, spaces and hyphens.
 */
export function alipayAccountOf(text: string): string {
  const account = text.normalize('NFKC').replace(/\s/g, '')
  const mobile = /^(?:\+?(?:00)?86)?(1\d{10})$/.exec(account.replaceAll('-', ''))
  return mobile?.[1] ?? account
}
export const alipayProblem = (account: string): string | undefined => {
  if (!account) return '请输入支付宝账号'
  if (!/^(1\d{10}|[\w.%+-]+@[A-Za-z\d.-]+\.[A-Za-z]{2,})$/.test(account)) return '支付宝账号格式需是手机号或邮箱'
}

/** The form that the user sees. `name` is the account holder's name, if the user's identity determines it. */
export type AccountForm = { form: 'alipay'; name?: string } | { form: 'bank'; name: string } | { form: 'none' }

export function accountFormOf(identity: IdentityStatus, { withdrawIdentityAuthEnable }: WithdrawConfig): AccountForm {
  if (String(withdrawIdentityAuthEnable) !== '0') return { form: 'alipay' }
  switch (Number(identity.identityType)) {
    case identityTypes.person:
      return { form: 'alipay', name: identity.realName ?? '' }
    case identityTypes.business:
      return { form: 'alipay', name: identity.legalPersonName ?? '' }
    case identityTypes.company:
      return { form: 'bank', name: identity.companyName ?? '' }
    default:
      return { form: 'none' }
  }
}

/** Returns the initial values of the form, from the account that is already bound. */
export function savedFields(
  { exist, ...saved }: WithdrawAccount,
  accountForm: AccountForm,
): Partial<typeof emptyAccountForm> {
  if (String(exist) !== '0') return {}
  if (accountForm.form === 'alipay') return { realName: saved.realName ?? '', alipayAccount: saved.withdrawTo ?? '' }
  return { bankNo: saved.bankNo ?? '', bankName: saved.bankName ?? '', bankBranchName: saved.bankBranchName ?? '' }
}
