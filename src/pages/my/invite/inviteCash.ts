import { onScopeDispose, ref } from 'vue'
import { get, query } from '@/common/service/client'
import type { InviteRankRow } from './rewards'

export interface RedPacketProfit {
  /** The offer of the campaign: `number` valid invitations earn the user `amount` yuan. */
  number?: number
  amount?: number | string
  rewardUserCount?: number
  /** In yuan, like `totalAmount`. */
  pendingAmount?: number | string
  totalAmount?: number | string
}
export const getRedPacketProfit = () => query<RedPacketProfit | null>('/api/redPacket/getRedPacketProfit')
export const getInviteRankList = () => get<InviteRankRow[] | null>('/api/mktUserInvite/v2/getInviteRankList')

const below = (limit: number) => Math.floor(Math.random() * limit)

/**
 * Returns an amount that is made up on the phone. It starts at random and drops by less than 10 yuan every 2 seconds.
 */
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
