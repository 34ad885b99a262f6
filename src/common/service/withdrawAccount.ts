import type { Yuan } from '@/base/goodsItem'
import { get, post } from './client'

export interface AccountBalance {
  balance?: Yuan
  todayProfit?: Yuan
  yesterdayProfit?: Yuan
  thisMonthProfit?: Yuan
  lastMonthProfit?: Yuan
}

export const getAccountAvailableBalance = () => get<AccountBalance>('/api/finBalance/getAccountAvailableBalance')

/** Where the user's money goes. */
export interface WithdrawAccount {
  /** 0: one is bound. */
  exist?: number
  /** 0 Alipay, 1 a bank card. */
  channel?: number
  realName?: string
  /** The Alipay account. */
  withdrawTo?: string
  companyName?: string
  bankNo?: string
  bankName?: string
  bankBranchName?: string
  balance?: Yuan
}

export const getUserAccountChannelInfo = () => get<WithdrawAccount>('/api/finUserAccountChannel/v2/getUserAccountChannelInfo')

export type NewWithdrawAccount =
  | { channel: 0; realName: string; alipayAccount: string; smsCode: string }
  | { channel: 1; realName: string; bankNo: string; bankName: string; bankBranchName: string }

export const saveAccountChannel = (account: NewWithdrawAccount) =>
  post('/api/finUserAccountChannel/v2/saveAccountChannel', account, { isLossTold: true })

/** True while money is paid out; over holidays it isn't. */
export const checkWithdrawTimeWindow = () => get<boolean | null>('/api/finUserAccount/checkWithdrawTimeWindow')
