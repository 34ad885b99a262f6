import type { Yuan } from '@/base/goodsItem'
import { withBalanceUpdate } from '@/common/service/balance'
import { get, post, query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'
import { lacksIdentity } from '@/common/service/payments'

/** `credit` is the sum of the other amounts. */
export interface GiftMoneyBalance {
  credit?: Yuan
  alipayWithdrawable?: Yuan
  alipayNonWithdrawable?: Yuan
  /** Paid from the user's own balance, and returned there automatically. */
  balanceAccountAmount?: Yuan
}
export const ljConfBalance = () => get<GiftMoneyBalance | null>('/api/ljConf/balance')

export interface RechargeOrderRequest {
  /** In yuan. */
  amount: number
  /** 1: Alipay, 2: the user's own balance. */
  accountType: 1 | 2
  createContract: 1
}
/**
 * Creates an order that is paid afterwards. The request client shows no toast for a lost connection or a missing
 * identity check, because the caller tells the user about both.
 */
export const createOrder = (body: RechargeOrderRequest) =>
  post<{ success?: boolean; orderNo?: string; errorMsg?: string } | null>('/api/recharge/createOrder', body, {
    handlesNetworkError: true,
    handlesError: lacksIdentity,
  })

/** A transaction of the gift-money account. */
export interface GiftMoneyBillRecord {
  remark?: string
  /** 1, 5, 7 and 8 are income, all others are expenses. */
  bizType?: number | string
  amount?: Yuan
  /** The number of the withdrawal, if the transaction is one. */
  bizId?: string | number
  /** The status of a withdrawal: with 30 and 40 it has a list of refunds, with 60 it has failed. */
  withdrawStatus?: number | string
  withdrawStatusName?: string
  createTime?: string
}
/** Loads transactions. `queryParams.type` is 0 for all of them, 1 for recharges, 2 for withdrawals. */
export const withdrawRecordPage = (body: ListRequest) =>
  query<ListReply<GiftMoneyBillRecord>>('/api/ljConf/withdrawRecord/page', body)

/** A withdrawal is refunded to the Alipay accounts that have paid recharges. This is one of these refunds. */
export interface RechargeRefund {
  id: number | string
  /** The Alipay account. */
  buyerLogonId?: string
  refundAmount?: Yuan
  rechargeOrderNo?: string
  /** 1: done, 2: failed, 3: skipped. */
  status?: number
  statusName?: string
}
export interface AlipayWithdrawDetail {
  failReason?: string
  details?: RechargeRefund[]
}
export const alipayWithdrawDetail = (query: { withdrawNo: string }) =>
  get<AlipayWithdrawDetail | null>('/api/lj/alipayWithdraw/detail', query)

/**
 * The caller must report a lost connection: the request client's own message would invite the user
 * to withdraw a second time.
 */
export const alipayWithdrawApply = (body: { amount: number; captchaVerifyParam?: string }) =>
  withBalanceUpdate(post('/api/lj/alipayWithdraw/apply', body, { handlesNetworkError: true }))
