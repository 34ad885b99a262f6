import { computed, type InjectionKey, inject, onScopeDispose, provide, type Ref, ref, watch } from 'vue'
import { bus } from '@/base/bus'
import { HandledError } from '@/base/handledError'
import { storage } from '@/platform/storage'
import { useAsyncData } from './requests/useAsyncData'
import { type BannerItem, queryBannerRegions } from './service/banners'
import { cleanResponse } from './service/cleanResponse'
import type { ApiResponse } from './service/client'

const BLOCKS: InjectionKey<Set<() => Promise<void>>> = Symbol('blocks')

/** For the page that contains the blocks. Returns a function that loads those that haven't loaded yet. */
export function provideBlocks(): () => Promise<unknown> {
  const blocks = new Set<() => Promise<void>>()
  provide(BLOCKS, blocks)
  return () => Promise.all([...blocks].map((load) => load()))
}

/**
 * Runs `load` again when the list around it is refreshed or its first load is retried. `load` should do nothing if its
 * data has already loaded.
 */
export function onListRefresh(load: () => Promise<void>): void {
  const blocks = inject(BLOCKS, undefined)
  blocks?.add(load)
  onScopeDispose(() => blocks?.delete(load))
}

/**
 * Loads something that the page can do without, such as a block above a list:
 * `const { data, isLoading } = useBlock(queryActivityList)`. It loads immediately and stays empty if that fails. Then
 * it loads again together with the list, and once when the gateway responds again.
 */
export function useBlock<Data>(request: () => Promise<ApiResponse<Data | null>>) {
  const block = useAsyncData(async () => {
    try {
      return (await request()).data ?? null
    } catch (reason) {
      // A block that failed to load stays empty. The others still show.
      if (!(reason instanceof HandledError)) console.error(reason)
      return undefined
    }
  })
  const isMissing = () => block.data === undefined && !block.isLoading
  /** Does nothing if the data has loaded or is loading. */
  async function load(): Promise<void> {
    if (isMissing()) await block.load()
  }

  onListRefresh(load)
  // Retries only once. Otherwise a service that never responds would be requested again and again.
  const stop = bus.on('connection:back', () => {
    if (!isMissing()) return
    stop()
    void load()
  })
  onScopeDispose(stop)
  void load()
  return {
    data: computed(() => block.data ?? null),
    isLoading: computed(() => block.isLoading),
    load,
    reload: block.reload,
  }
}

/**
 * A list that is cached on the phone, under the name that `key` returns. The cached items show immediately, and stay if
 * the gateway doesn't respond.
 */
export function useCachedList<Item>(
  key: () => string,
  request: (options: { isQuiet: boolean }) => Promise<ApiResponse<Item[] | null>>,
) {
  const readCached = (): Item[] => {
    const cached = cleanResponse(storage.get(key()))
    return Array.isArray(cached) ? cached : []
  }
  const { data, isLoading, load, reload } = useBlock(async () => {
    const requestedKey = key()
    // With cached items on screen, a failed request needs no toast.
    const { data: received } = await request({ isQuiet: readCached().length > 0 })
    const items = Array.isArray(received) ? received : []
    if (items.length) storage.set(requestedKey, items)
    else storage.remove(requestedKey)
    return { data: { requestedKey, items } }
  })
  watch(key, reload)
  const items = computed(() => (data.value?.requestedKey === key() ? data.value.items : readCached()))
  /** True while there are no items to show because the list is still loading. */
  const isWaiting = computed(() => isLoading.value && !items.value.length)
  /** True once the gateway's response has arrived. */
  const hasLoaded = computed(() => data.value !== null)
  return { items, isWaiting, hasLoaded, load, reload }
}

/**
 * A cached list of a banner region's entries, saved under `name` and the region's number. `isQuiet`
 * prevents toasts for failures.
 */
export const useCachedRegion = (region: () => number, name: string, { isQuiet = false } = {}) =>
  useCachedList<BannerItem>(
    () => name + region(),
    (options) => queryBannerRegions({ region: region() }, { isQuiet: isQuiet || options.isQuiet }),
  )

/**
 * A switch that keeps its last value until the current one has loaded, even after a restart of the app. Otherwise parts
 * of the page would appear or disappear late, and move the buttons that the user is about to tap.
 */
export function useCachedSwitch(key: string): Ref<boolean> {
  const isOn = ref(storage.get(key) === true)
  watch(isOn, (value) => storage.set(key, value))
  return isOn
}
