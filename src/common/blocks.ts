import { computed, type InjectionKey, inject, onScopeDispose, provide, type Ref, ref, shallowRef, watch } from 'vue'
import { bus } from '@/base/bus'
import { storage } from '@/platform/storage'
import { latest } from './answers/latest'
import { type BannerItem, queryBannerRegions } from './service/banners'
import type { ApiResponse } from './service/client'
import { withoutNullRows } from './service/nullRows'

const BLOCKS: InjectionKey<Set<() => Promise<void>>> = Symbol('blocks')

/** For the page around its blocks: asks again for those that haven't come. */
export function provideBlocks(): () => Promise<unknown> {
  const blocks = new Set<() => Promise<void>>()
  provide(BLOCKS, blocks)
  return () => Promise.all([...blocks].map((load) => load()))
}

/** What `load` brings is asked for again with the list, unless it is there: when the page is pulled down, or its first load repeated. */
export function loadWithList(load: () => Promise<void>): void {
  const blocks = inject(BLOCKS, undefined)
  blocks?.add(load)
  onScopeDispose(() => blocks?.delete(load))
}

/**
 * What a block over a list shows: `const { data, isLoading } = useBlock(() => queryActivityList())`. It is asked for at once, and where
 * that failed again with the list, and once the gateway answers again.
 */
export function useBlock<Data>(ask: () => Promise<ApiResponse<Data | null>>) {
  const data = shallowRef<Data | null>(null)
  const isLoading = ref(false)
  let hasCome = false
  const newest = latest()

  async function load(): Promise<void> {
    if (hasCome || isLoading.value) return
    const isLatest = newest()
    isLoading.value = true
    // What fails leaves its place to the others.
    const answer = await ask().catch(() => null)
    if (!isLatest()) return
    isLoading.value = false
    hasCome = Boolean(answer)
    data.value = answer?.data ?? null
  }
  function reload(): Promise<void> {
    hasCome = isLoading.value = false
    return load()
  }

  loadWithList(load)
  // Only once by itself: a service that never answers would be asked for ever.
  const stop = bus.on('connection:back', () => {
    if (hasCome || isLoading.value) return
    stop()
    void load()
  })
  onScopeDispose(stop)
  void load()
  return { data: data as Readonly<Ref<Data | null>>, isLoading: isLoading as Readonly<Ref<boolean>>, load, reload }
}

/**
 * A list that stays on the phone, under the name that `key` gives: it shows at once, and goes on showing where the gateway doesn't
 * answer.
 */
export function useKeptList<Item>(key: () => string, ask: (options: { isQuiet: boolean }) => Promise<ApiResponse<Item[] | null>>) {
  const readKept = (): Item[] => {
    const kept = withoutNullRows(storage.get(key()))
    return Array.isArray(kept) ? kept : []
  }
  const { data, isLoading, load, reload } = useBlock(async () => {
    const asked = key()
    // Who sees the kept ones misses nothing.
    const { data: sent } = await ask({ isQuiet: readKept().length > 0 })
    const items = Array.isArray(sent) ? sent : []
    if (items.length) storage.set(asked, items)
    else storage.remove(asked)
    return { data: { asked, items } }
  })
  watch(key, reload)
  const items = computed(() => (data.value?.asked === key() ? data.value.items : readKept()))
  /** Nothing to show yet. */
  const isWaiting = computed(() => isLoading.value && !items.value.length)
  /** The gateway's own answer is there. */
  const hasCome = computed(() => data.value !== null)
  return { items, isWaiting, hasCome, load, reload }
}

/** The entries of a banner region as such a list, under `name` and the region's number. `isQuiet`: nobody misses them. */
export const useKeptRegion = (region: () => number, name: string, { isQuiet = false } = {}) =>
  useKeptList<BannerItem>(
    () => name + region(),
    (options) => queryBannerRegions({ region: region() }, { isQuiet: isQuiet || options.isQuiet }),
  )

/**
 * A switch that stands as it last did until it is known anew, also after a new start: what came or went late would move what is about to
 * be tapped.
 */
export function useKeptSwitch(key: string): Ref<boolean> {
  const isOn = ref(storage.get(key) === true)
  watch(isOn, (value) => storage.set(key, value))
  return isOn
}
