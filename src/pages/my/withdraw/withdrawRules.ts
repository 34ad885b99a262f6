import type { Yuan } from '@/base/goodsItem'
import { asSent } from '@/base/numbers'
import type { IdentityStatus, WithdrawConfig } from '@/common/service/account'
import type { WithdrawAccount } from '@/common/service/withdrawAccount'
import type { Question } from '@/router/dialog'
import type { PagePath } from '@/router/pageTable'
import type { InvoiceFeeRate, WithdrawApplication, WithdrawFeeQuestion, WithdrawLimits } from './withdrawal'

/** What the gateway has told of the user and his money. */
export interface WithdrawFacts {
  identity: IdentityStatus
  account: WithdrawAccount
  limits: WithdrawLimits
  config: WithdrawConfig
}
/** What he has filled in. */
export interface WithdrawForm {
  /** Whole yuan, or empty. */
  amount: string
  invoiceTaxRate: InvoiceFeeRate
  invoiceUrl: string
}

/** 0 means yes in two of the gateway's fields; null doesn't. */
const isZero = (value: unknown): boolean => String(value) === '0'

/** Money is paid out only to who has proved his identity. */
export const identityGateOn = ({ config }: WithdrawFacts): boolean => isZero(config.withdrawIdentityAuthEnable)

/** In whose name the money is paid out: 1 a natural person, 2 an individual business, 3 a company. */
export const payeeType = (facts: WithdrawFacts): number => (identityGateOn(facts) ? Number(facts.identity.identityType) : 1)

export const needsInvoice = (facts: WithdrawFacts): boolean => [2, 3].includes(payeeType(facts))

/** A company gets its money on a bank card, all others by Alipay. */
export const accountReady = (facts: WithdrawFacts): boolean => {
  const channel = { 1: '0', 2: '0', 3: '1' }[payeeType(facts)]
  return isZero(facts.account.exist) && String(facts.account.channel) === channel
}

export const isCertified = ({ identity }: WithdrawFacts): boolean => Number(identity.isCertified) === 1

interface Gate extends Question {
  /** Where the confirming button leads. */
  to: PagePath
}
/** What has to be done before a withdrawal; before an account is bound, the account itself isn't asked for. */
export function gatePrompt(facts: WithdrawFacts, { skipAccount = false } = {}): Gate | undefined {
  const { isAuthSubmitted, authStatus } = facts.identity
  if (identityGateOn(facts)) {
    if (Number(isAuthSubmitted) === 1 && isZero(authStatus))
      return {
        title: '温馨提示',
        content: '您的身份认证正在审核中，请耐心等待审核结果！',
        cancelText: '我知道了',
        confirmText: '去查看',
        to: '/pages/my/set/identity-detail',
      }
    if (!isCertified(facts))
      return {
        title: '请完成实名认证',
        content: '根据资金管理与合规要求，提现绑定前需完成实名认证，认证通过后即可正常提现。',
        confirmText: '去认证',
        to: '/pages/my/set/identity-auth',
      }
  }
  if (skipAccount || accountReady(facts)) return
  return {
    title: '温馨提示',
    content: '请先绑定提现账号，才能进行提现操作！',
    confirmText: '去绑定',
    to: '/pages/my/set/bind-account',
  }
}

const longest = 9

/** What the field for the amount keeps of a typed or pasted text: whole yuan. One that is too long changes nothing. */
export function normalizeAmountInput(text: string, before = ''): string {
  const amount = text.split('.')[0]!.replace(/\D/g, '').replace(/^0+/, '')
  return amount.length > longest ? before : amount
}

const yuan = (value?: Yuan): number => Number(value) || 0

/** All that can be taken at once. */
export const largestAmount = ({ account, limits }: WithdrawFacts): string => {
  const most = Math.floor(Math.min(yuan(account.balance), yuan(limits.maxAmount)))
  return most > 0 ? String(most) : ''
}

export function validateWithdrawAmount(amount: string, { account, limits }: WithdrawFacts): string | undefined {
  if (!amount) return '请输入提现金额'
  if (!/^[1-9]\d*$/.test(amount)) return '提现金额须为正整数'
  if (Number(amount) < yuan(limits.minAmount) || Number(amount) > yuan(limits.maxAmount))
    return `单笔提现限额为 ${asSent(limits.minAmount)} - ${asSent(limits.maxAmount)} 元`
  if (Number(amount) > yuan(account.balance)) return `提现金额超出可用余额（可用余额：${asSent(account.balance)} 元）`
}

/** Why the form can't be sent as it stands. */
export function withdrawProblem({ amount, invoiceTaxRate, invoiceUrl }: WithdrawForm, facts: WithdrawFacts): string | undefined {
  if (yuan(facts.account.balance) <= 0) return '您的可提现金额不足，无法提现'
  const problem = validateWithdrawAmount(amount, facts)
  if (problem || !needsInvoice(facts)) return problem
  if (!invoiceUrl) return '请上传发票'
  if (invoiceTaxRate === '') return '暂无可用的发票税率，请稍后再试'
}

/** Costs are told for the identity as it is, also while none is asked for. */
export function feeQuestionOf({ amount, invoiceTaxRate }: WithdrawForm, { identity }: WithdrawFacts): WithdrawFeeQuestion | undefined {
  if (!amount) return
  const type = identity.identityType
  return { amount: Number(amount), supportYzh: true, type, ...([2, 3].includes(Number(type)) && { invoiceTaxRate }) }
}

export function withdrawApplicationOf(form: WithdrawForm, facts: WithdrawFacts, arrivedAmount: Yuan): WithdrawApplication {
  const { amount, invoiceTaxRate, invoiceUrl } = form
  return {
    amount: Number(amount),
    type: payeeType(facts),
    arrivedAmount,
    supportYzh: true,
    createContract: 1,
    ...(needsInvoice(facts) && { invoiceTaxRate, invoiceUrl }),
  }
}
