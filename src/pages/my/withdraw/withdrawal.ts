import type { Yuan } from '@/base/goodsItem'
import { movesBalance } from '@/common/service/balance'
import { post, query } from '@/common/service/client'

export interface WithdrawLimits {
  minAmount?: Yuan
  maxAmount?: Yuan
}
export const getWithdrawalsMinMaxAmount = () => query<WithdrawLimits>('/api/finUserAccount/getWithdrawalsMinMaxAmount')

/** Our company, as a business names it on its invoice. */
export interface InvoiceInfo {
  withdrawCompanyFullName?: string
  withdrawTaxpayerId?: string
  withdrawCompanyAddress?: string
  withdrawCompanyPhone?: string
  withdrawBankName?: string
  withdrawBankAccount?: string
  projectName?: string
}
export const getInvoiceInfo = () => query<InvoiceInfo>('/api/finUserAccount/getInvoiceInfo')

/** In percent. */
export type InvoiceFeeRate = number | string
export const getInvoiceTaxRate = (type: number) =>
  query<{ invoiceFeeRate: InvoiceFeeRate }[]>('/api/finUserAccount/getInvoiceTaxRate', { type })

export interface WithdrawFeeQuestion {
  amount: number
  supportYzh: true
  type?: number
  /** Of a business alone. */
  invoiceTaxRate?: InvoiceFeeRate
}
/** What a withdrawal costs, and what arrives of it. */
export interface WithdrawFeePreview {
  amountMoney?: Yuan
  /** In percent. */
  serviceFeeRate?: Yuan
  serviceFee?: Yuan
  taxFee?: Yuan
  arrivedAmount?: Yuan
}
export const calculateTaxAndServiceFee = (question: WithdrawFeeQuestion) =>
  query<WithdrawFeePreview>('/api/finUserAccount/calculateTaxAndServiceFee', question)

export interface WithdrawApplication {
  amount: number
  type: number
  arrivedAmount: Yuan
  supportYzh: true
  createContract: 1
  invoiceTaxRate?: InvoiceFeeRate
  invoiceUrl?: string
}
/** Lost connections are its caller's to tell: the client's own words would invite a second withdrawal. */
export const addWithdrawalsV2 = (application: WithdrawApplication) =>
  movesBalance(post('/api/finUserAccount/addWithdrawalsV2', application, { isLossTold: true }))

export const getWithdrawalsRule = () => query<{ ruleText?: string }>('/api/finUserAccount/getWithdrawalsRule')
