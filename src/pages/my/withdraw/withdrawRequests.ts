import type { Yuan } from '@/base/goodsItem'
import { withBalanceUpdate } from '@/common/service/balance'
import { post, query } from '@/common/service/client'

export interface WithdrawLimits {
  minAmount?: Yuan
  maxAmount?: Yuan
}
export const getWithdrawalsMinMaxAmount = () => query<WithdrawLimits>('/api/finUserAccount/getWithdrawalsMinMaxAmount')

/** The details of our company that a business must write on its invoice. */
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

export interface WithdrawFeeRequest {
  amount: number
  supportYzh: true
  type?: number
  /** Only for businesses. */
  invoiceTaxRate?: InvoiceFeeRate
}
/** The fees of a withdrawal, and the amount that arrives. */
export interface WithdrawFeePreview {
  amountMoney?: Yuan
  /** In percent. */
  serviceFeeRate?: Yuan
  serviceFee?: Yuan
  taxFee?: Yuan
  arrivedAmount?: Yuan
}
export const calculateTaxAndServiceFee = (body: WithdrawFeeRequest) =>
  query<WithdrawFeePreview>('/api/finUserAccount/calculateTaxAndServiceFee', body)

export interface WithdrawApplication {
  amount: number
  type: number
  arrivedAmount: Yuan
  supportYzh: true
  createContract: 1
  invoiceTaxRate?: InvoiceFeeRate
  invoiceUrl?: string
}
/**
 * The caller must handle lost connections itself. The usual toast of the request client would invite
 * the user to withdraw twice.
 */
export const addWithdrawalsV2 = (application: WithdrawApplication) =>
  withBalanceUpdate(post('/api/finUserAccount/addWithdrawalsV2', application, { handlesNetworkError: true }))

export const getWithdrawalsRule = () => query<{ ruleText?: string }>('/api/finUserAccount/getWithdrawalsRule')
