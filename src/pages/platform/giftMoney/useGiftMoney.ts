import { useBalance } from '@/common/answers/balance'
import { type GiftMoneyBalance, ljConfBalance } from './account'

/** What the user has of gift money. An answer without figures changes none that are known. */
export function useGiftMoney() {
  const balance: ReturnType<typeof useBalance<GiftMoneyBalance>> = useBalance(
    async () => (await ljConfBalance()).data ?? balance.answer ?? {},
  )
  return balance
}
