import type { Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { get, post } from './client'

export interface RechargeOrderRequest {
  /** Yuan. */
  amount: number
  /** 1 Alipay, 2 the account's balance. */
  accountType: 1 | 2
  createContract: 1
}

/** Code 10400 shows no toast: the caller asks for the identity check. */
export const createOrder = (body: RechargeOrderRequest) =>
  post<{ success?: boolean; orderNo?: string; errorMsg?: string }>('/api/recharge/createOrder', body)

/** What a withdrawal paid back of one recharge. */
export interface RechargeRefund {
  id: number | string
  /** The Alipay account. */
  buyerLogonId?: string
  refundAmount?: Yuan
  rechargeOrderNo?: string
  /** 1 done, 2 failed, 3 skipped. */
  status?: number
  statusName?: string
}

export interface AlipayWithdrawDetail {
  failReason?: string
  details?: RechargeRefund[]
}

export const alipayWithdrawDetail = (query: { withdrawNo: string }) => get<AlipayWithdrawDetail>('/api/lj/alipayWithdraw/detail', query)

export interface GiftMoneyBalance {
  credit?: number
  alipayWithdrawable?: number
  alipayNonWithdrawable?: number
  balanceAccountAmount?: number
}

export const ljConfBalance = () => get<GiftMoneyBalance>('/api/ljConf/balance')

/** Platforms with show 1 are offered. */
export const platformShowConfig = () => get<Partial<Record<AllianceType, { show?: number }>>>('/api/ljConf/platformShowConfig')
