import { onScopeDispose } from 'vue'
import { bus } from '@/base/bus'
import { usePage } from '@/router'
import { useAsyncData } from './useAsyncData'

/**
 * Like `useAsyncData`, for data that contains the user's balance: when the balance changes, the data is removed and
 * loads again. If another page covers this one at that time, it must load the data when it shows again:
 * `onShow(() => balance.data ?? balance.load())`.
 */
export function useBalance<Data>(read: () => Promise<Data>) {
  const balance = useAsyncData(read)
  const page = usePage()
  onScopeDispose(
    bus.on('balance:moved', () => {
      balance.forget()
      if (page.shown) void balance.load()
    }),
  )
  // The next user to sign in has a different balance.
  onScopeDispose(bus.on('session:ended', balance.forget))
  return balance
}
