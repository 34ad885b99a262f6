import type { Yuan } from '@/base/goodsItem'
import { settings } from '@/base/settings'
import { query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'

/** A change of the user's balance. */
export interface BalanceRecord {
  msg?: string
  createTime?: string
  amount?: Yuan
  /** 0 for money that comes in, any other value for money that goes out. */
  adjustType?: number
}
export const getBalanceRecord = (body: ListRequest) =>
  query<ListReply<BalanceRecord>>('/api/finBalance/getBalanceRecord', body)

export interface WithdrawRecord {
  payTo?: string
  amountMoney?: Yuan
  applyTime?: string
  arrivalAmount?: Yuan
  serviceFee?: Yuan
  taxFee?: Yuan
  /** Not set until the money has arrived. */
  fundsArrivalTime?: string | null
  tradeSn?: string
  /** A key of withdrawStates. */
  status?: number
  reason?: string
}
export const getWithdrawRecord = (body: ListRequest) =>
  query<ListReply<WithdrawRecord>>('/api/finBalance/getWithdrawRecord', body)

export const withdrawStates: Readonly<Record<number, { name: string; color: string } | undefined>> = {
  0: { name: '已到账', color: '#2FA700' },
  1: { name: '失败', color: '#999999' },
  2: { name: '提现中', color: '#0084FF' },
}

/** The text and the picture of both lists when they are empty. */
export const noBills = {
  emptyText: '还没有提现过哦～',
  emptyPicture: `${settings.staticHost}/app/images/nodata/withdraw.png`,
}
