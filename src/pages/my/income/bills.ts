import type { Yuan } from '@/base/goodsItem'
import { settings } from '@/base/settings'
import { query } from '@/common/service/client'
import type { ListAnswer, ListRequest } from '@/common/service/lists'

/** A movement of the balance. */
export interface BalanceRecord {
  msg?: string
  createTime?: string
  amount?: Yuan
  /** 0 comes in, any other goes out. */
  adjustType?: number
}
export const getBalanceRecord = (body: ListRequest) => query<ListAnswer<BalanceRecord>>('/api/finBalance/getBalanceRecord', body)

export interface WithdrawRecord {
  payTo?: string
  amountMoney?: Yuan
  applyTime?: string
  arrivalAmount?: Yuan
  serviceFee?: Yuan
  taxFee?: Yuan
  /** None until the money is there. */
  fundsArrivalTime?: string | null
  tradeSn?: string
  /** A key of withdrawStates. */
  status?: number
  reason?: string
}
export const getWithdrawRecord = (body: ListRequest) => query<ListAnswer<WithdrawRecord>>('/api/finBalance/getWithdrawRecord', body)

export const withdrawStates: Readonly<Record<number, { name: string; color: string } | undefined>> = {
  0: { name: '已到账', color: '#2FA700' },
  1: { name: '失败', color: '#999999' },
  2: { name: '提现中', color: '#0084FF' },
}

/** What both lists show while they are empty. */
export const noBills = { emptyText: '还没有提现过哦～', emptyPicture: `${settings.staticHost}/app/images/nodata/withdraw.png` }
