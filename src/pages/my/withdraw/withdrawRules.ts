import type { Yuan } from '@/base/goodsItem'
import { asSent } from '@/base/numbers'
import {
  authStatuses,
  type IdentityStatus,
  identityTypes,
  isBusiness,
  type WithdrawConfig,
} from '@/common/service/account'
import { accountChannels, type WithdrawAccount } from '@/common/service/withdrawAccount'
import { isOn } from '@/common/settings/remoteSetting'
import type { Question } from '@/router/dialog'
import type { PagePath } from '@/router/pageTable'
import type { InvoiceFeeRate, WithdrawApplication, WithdrawFeeRequest, WithdrawLimits } from './withdrawRequests'

/** The gateway's data about the user and their money. */
export interface WithdrawFacts {
  identity: IdentityStatus
  account: WithdrawAccount
  limits: WithdrawLimits
  config: WithdrawConfig
}
export interface WithdrawForm {
  /** Whole yuan, or empty. */
  amount: string
  invoiceTaxRate: InvoiceFeeRate
  invoiceUrl: string
}

/**
 * In the gateway's fields `exist` and `withdrawIdentityAuthEnable`, 0 means yes. Null doesn't,
 * although `Number(null)` is 0.
 */
const isZero = (value: unknown): boolean => String(value) === '0'

/** Whether users must verify their identity before they can withdraw money. */
export const identityGateOn = ({ config }: WithdrawFacts): boolean => isZero(config.withdrawIdentityAuthEnable)

/** Returns the `IdentityType` that receives the money. */
export const payeeType = (facts: WithdrawFacts): number =>
  identityGateOn(facts) ? Number(facts.identity.identityType) : identityTypes.person

export const needsInvoice = (facts: WithdrawFacts): boolean => isBusiness(payeeType(facts))

/** The kind of account to which each identity type receives its money. */
const neededChannels: Readonly<Record<number, number | undefined>> = {
  [identityTypes.person]: accountChannels.alipay,
  [identityTypes.business]: accountChannels.alipay,
  [identityTypes.company]: accountChannels.bankCard,
}
/** Whether the right kind of account is bound. */
export function accountReady(facts: WithdrawFacts): boolean {
  const { exist, channel } = facts.account
  const needed = neededChannels[payeeType(facts)]
  return isZero(exist) && needed !== undefined && String(channel) === String(needed)
}

export const isCertified = ({ identity }: WithdrawFacts): boolean => isOn(identity.isCertified)

interface Gate extends Question {
  /** The page that the confirm button opens. */
  to: PagePath
}
/**
 * Returns the dialog for what the user must do before a withdrawal, or undefined if there is nothing. With
 * `skipAccount` a missing account doesn't count, because the user is about to bind one.
 */
export function gatePrompt(facts: WithdrawFacts, { skipAccount = false } = {}): Gate | undefined {
  const { isAuthSubmitted, authStatus } = facts.identity
  if (identityGateOn(facts)) {
    if (isOn(isAuthSubmitted) && String(authStatus) === String(authStatuses.underReview))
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

const maxLength = 9

/** Reduces a typed or pasted text to an amount in whole yuan. Returns `before` if the amount is too long. */
export function normalizeAmountInput(text: string, before = ''): string {
  const amount = text.split('.')[0]!.replace(/\D/g, '').replace(/^0+/, '')
  return amount.length > maxLength ? before : amount
}

const yuan = (value?: Yuan): number => Number(value) || 0

/** Returns the largest amount that can be withdrawn at once. */
export const largestAmount = ({ account, limits }: WithdrawFacts): string => {
  const largest = Math.floor(Math.min(yuan(account.balance), yuan(limits.maxAmount)))
  return largest > 0 ? String(largest) : ''
}

export function validateWithdrawAmount(amount: string, { account, limits }: WithdrawFacts): string | undefined {
  if (!amount) return '请输入提现金额'
  if (!/^[1-9]\d*$/.test(amount)) return '提现金额须为正整数'
  if (Number(amount) < yuan(limits.minAmount) || Number(amount) > yuan(limits.maxAmount))
    return `单笔提现限额为 ${asSent(limits.minAmount)} - ${asSent(limits.maxAmount)} 元`
  if (Number(amount) > yuan(account.balance)) return `提现金额超出可用余额（可用余额：${asSent(account.balance)} 元）`
}

/** Returns why the form can't be submitted, or undefined if it can. */
export function withdrawProblem(
  { amount, invoiceTaxRate, invoiceUrl }: WithdrawForm,
  facts: WithdrawFacts,
): string | undefined {
  if (yuan(facts.account.balance) <= 0) return '您的可提现金额不足，无法提现'
  const problem = validateWithdrawAmount(amount, facts)
  if (problem || !needsInvoice(facts)) return problem
  if (!invoiceUrl) return '请上传发票'
  if (invoiceTaxRate === '') return '暂无可用的发票税率，请稍后再试'
}

/**
 * Returns the request for the fees. It contains the user's actual identity type, even if
 * withdrawals require no identity.
 */
export function feeRequestOf(
  { amount, invoiceTaxRate }: WithdrawForm,
  { identity }: WithdrawFacts,
): WithdrawFeeRequest | undefined {
  if (!amount) return
  const type = identity.identityType
  return { amount: Number(amount), supportYzh: true, type, ...(isBusiness(Number(type)) && { invoiceTaxRate }) }
}

export function withdrawApplicationOf(
  form: WithdrawForm,
  facts: WithdrawFacts,
  arrivedAmount: Yuan,
): WithdrawApplication {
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
