import type { Yuan } from '@/base/goodsItem'
import { movesBalance } from '@/common/service/balance'
import { get, post, query } from '@/common/service/client'
import type { ListAnswer, ListRequest } from '@/common/service/lists'
import { lacksIdentity } from '@/common/service/payments'

/** `credit` is the sum of the others. */
export interface GiftMoneyBalance {
  credit?: Yuan
  alipayWithdrawable?: Yuan
  alipayNonWithdrawable?: Yuan
  /** What came from the user's own balance. It goes back there by itself. */
  balanceAccountAmount?: Yuan
}
export const ljConfBalance = () => get<GiftMoneyBalance | null>('/api/ljConf/balance')

export interface RechargeOrderRequest {
  /** Yuan. */
  amount: number
  /** 1 Alipay, 2 the user's own balance. */
  accountType: 1 | 2
  createContract: 1
}
/** Who has yet to prove who he is isn't told by the client: the caller asks him to. Nothing is paid by it. */
export const createOrder = (body: RechargeOrderRequest) =>
  post<{ success?: boolean; orderNo?: string; errorMsg?: string } | null>('/api/recharge/createOrder', body, {
    isLossTold: true,
    isRefusalTold: lacksIdentity,
  })

/** A movement of the gift money. */
export interface GiftMoneyBillRecord {
  remark?: string
  /** 1, 5, 7 and 8 bring money, all others take some. */
  bizType?: number | string
  amount?: Yuan
  /** A withdrawal's number. */
  bizId?: string | number
  /** Of a withdrawal: 30 and 40 have a list of refunds, 60 has failed. */
  withdrawStatus?: number | string
  withdrawStatusName?: string
  createTime?: string
}
/** By `type`: 0 all, 1 recharges, 2 withdrawals. */
export const withdrawRecordPage = (body: ListRequest) => query<ListAnswer<GiftMoneyBillRecord>>('/api/ljConf/withdrawRecord/page', body)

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
export const alipayWithdrawDetail = (query: { withdrawNo: string }) =>
  get<AlipayWithdrawDetail | null>('/api/lj/alipayWithdraw/detail', query)

/** A lost connection is its caller's to tell: the client's own words would invite a second withdrawal. */
export const alipayWithdrawApply = (body: { amount: number; captchaVerifyParam?: string }) =>
  movesBalance(post('/api/lj/alipayWithdraw/apply', body, { isLossTold: true }))
