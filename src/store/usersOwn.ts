import type { PiniaPluginContext, StateTree } from 'pinia'
import { bus } from '@/base/bus'

declare module 'pinia' {
  export interface DefineStoreOptionsBase<S extends StateTree, Store> {
    /** What it holds is the user's: nobody else finds it. He himself does, also when he has to sign in again. */
    isUsersOwn?: boolean
  }
}

export function usersOwn({ store, options: { isUsersOwn } }: PiniaPluginContext): void {
  if (isUsersOwn) bus.on('user:gone', () => store.$reset())
}
