import type { Yuan } from '@/base/goodsItem'
import { movesBalance } from '@/common/service/balance'
import { post } from '@/common/service/client'

export interface WithdrawLimits {
  minAmount?: Yuan
  maxAmount?: Yuan
}
export const getWithdrawalsMinMaxAmount = () => post<WithdrawLimits>('/api/finUserAccount/getWithdrawalsMinMaxAmount')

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
export const getInvoiceInfo = () => post<InvoiceInfo>('/api/finUserAccount/getInvoiceInfo')

/** In percent. */
export type InvoiceFeeRate = number | string
export const getInvoiceTaxRate = (type: number) =>
  post<{ invoiceFeeRate: InvoiceFeeRate }[]>('/api/finUserAccount/getInvoiceTaxRate', { type })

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
  post<WithdrawFeePreview>('/api/finUserAccount/calculateTaxAndServiceFee', question)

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
  movesBalance(post('/api/finUserAccount/addWithdrawalsV2', application))

export const getWithdrawalsRule = () => post<{ ruleText?: string }>('/api/finUserAccount/getWithdrawalsRule')
