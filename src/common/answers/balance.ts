import { onScopeDispose } from 'vue'
import { bus } from '@/base/bus'
import { usePage } from '@/router'
import { useAnswer } from './answer'

/**
 * An answer that tells the user's balance: `useAnswer`, which forgets it once the balance has moved. A page that is covered then asks
 * again when it shows: `onShow(() => balance.answer ?? balance.load())`.
 */
export function useBalance<Answer>(read: () => Promise<Answer>) {
  const balance = useAnswer(read)
  const page = usePage()
  onScopeDispose(
    bus.on('balance:moved', () => {
      balance.forget()
      if (page.shown) void balance.load()
    }),
  )
  // Who signs in next has another one.
  onScopeDispose(bus.on('session:ended', balance.forget))
  return balance
}
