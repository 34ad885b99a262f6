import type { PiniaPluginContext, StateTree } from 'pinia'
import { storage } from '@/platform/storage'

declare module 'pinia' {
  export interface DefineStoreOptionsBase<S extends StateTree, Store> {
    /** Saves these fields on the phone, all under one storage key. */
    persist?: { key: string; paths: (keyof S & string)[] }
  }
}

/** Saved values are only restored if they have the same type as the field's initial value. */
const fits = (value: unknown, first: unknown): boolean =>
  first === null || (typeof value === typeof first && value !== null && Array.isArray(value) === Array.isArray(first))

/** A Pinia plugin that restores the fields in `persist` when a store is created, and saves them at every change. */
export function persistence({ store, options: { persist } }: PiniaPluginContext): void {
  if (!persist) return
  const { key, paths } = persist
  const stored = Object(storage.get(key))
  const restored = paths.filter((path) => Object.hasOwn(stored, path) && fits(stored[path], store.$state[path]))
  store.$patch((state) => Object.assign(state, Object.fromEntries(restored.map((path) => [path, stored[path]]))))

  const fields = () => Object.fromEntries(paths.map((path) => [path, store.$state[path]]))
  let written = JSON.stringify(fields())
  store.$subscribe(
    () => {
      const text = JSON.stringify(fields())
      if (text === written) return
      written = text
      storage.set(key, fields())
    },
    { detached: true, flush: 'sync' },
  )
}
