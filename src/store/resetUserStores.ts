import type { PiniaPluginContext, StateTree } from 'pinia'
import { bus } from '@/base/bus'

declare module 'pinia' {
  export interface DefineStoreOptionsBase<S extends StateTree, Store> {
    /**
     * The store contains data of the user. It is reset when they sign out or another user signs in, but not when the
     * same user only has to sign in again.
     */
    belongsToUser?: boolean
  }
}

/** A Pinia plugin that resets the stores marked with `belongsToUser`. */
export function resetUserStores({ store, options: { belongsToUser } }: PiniaPluginContext): void {
  if (belongsToUser) bus.on('user:gone', () => store.$reset())
}
