import type { AsyncData } from '@/common/requests/useAsyncData'
import { useBalance } from '@/common/requests/useBalance'
import { type GiftMoneyBalance, ljConfBalance } from './account'

/** The user's gift-money balance. A response without data leaves the known amounts unchanged. */
export function useGiftMoneyBalance() {
  const balance: AsyncData<GiftMoneyBalance> = useBalance(
    async () => (await ljConfBalance()).data ?? balance.data ?? {},
  )
  return balance
}
