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

export const accountChannels = { alipay: 0, bankCard: 1 } as const

/** The account to which the user's money is paid out. */
export interface WithdrawAccount {
  /** 0 if the user has bound an account. */
  exist?: number
  /** One of `accountChannels`. */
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

export const getUserAccountChannelInfo = () =>
  get<WithdrawAccount>('/api/finUserAccountChannel/v2/getUserAccountChannelInfo')

export type NewWithdrawAccount =
  | { channel: typeof accountChannels.alipay; realName: string; alipayAccount: string; smsCode: string }
  | {
      channel: typeof accountChannels.bankCard
      realName: string
      bankNo: string
      bankName: string
      bankBranchName: string
    }

export const saveAccountChannel = (account: NewWithdrawAccount) =>
  post('/api/finUserAccountChannel/v2/saveAccountChannel', account, { handlesNetworkError: true })

/** Resolves with true while withdrawals are paid out. They aren't during holidays. */
export const checkWithdrawTimeWindow = () => get<boolean | null>('/api/finUserAccount/checkWithdrawTimeWindow')
