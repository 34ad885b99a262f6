import { onScopeDispose, ref } from 'vue'
import { get, query } from '@/common/service/client'
import type { InviteRankRow } from './rewards'

export interface RedPacketProfit {
  /** So many friends who count bring so many yuan. */
  number?: number
  amount?: number | string
  rewardUserCount?: number
  /** Yuan, both. */
  pendingAmount?: number | string
  totalAmount?: number | string
}
export const getRedPacketProfit = () => query<RedPacketProfit | null>('/api/redPacket/getRedPacketProfit')
export const getInviteRankList = () => get<InviteRankRow[] | null>('/api/mktUserInvite/v2/getInviteRankList')

const below = (limit: number) => Math.floor(Math.random() * limit)

/** Made up on the phone: some amount that melts by less than 10 every 2 seconds, in whole cents. */
export function useInviteCashCounter() {
  let cents = 96_110_110 + below(99_910_100 - 96_110_110)
  const shown = () => (cents / 100).toFixed(2)
  const amount = ref(shown())
  const timer = setInterval(() => {
    cents -= below(1000)
    amount.value = shown()
  }, 2000)
  onScopeDispose(() => clearInterval(timer))
  return amount
}
