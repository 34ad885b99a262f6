import { computed, reactive, ref } from 'vue'
import type { ShareListGoodsRecord } from '@/common/service/shareLists'
import type { ShareListGoods } from '@/store/modules/shareList'
import { readGoodsPage, withoutRepeats } from './shareListGoods'
import { toShareListGoods } from './shareListRecords'

/**
 * The goods of the share list in the editor. The goods of a saved list load page by page, and are added after those
 * that the user has added or moved in the meantime. The list may only be saved after `loadAll`. `first` are the goods
 * that a new list starts with.
 */
export function useListGoods(shareListId?: string, first: readonly ShareListGoods[] = []) {
  const goods = ref<ShareListGoods[]>([])
  /** The goods as they were loaded, to find out whether the user has changed them. */
  const loadedGoods: ShareListGoods[] = []
  /** Adds copies of the goods to the list, except those that it already contains. */
  function pushNew(list: ShareListGoods[], items: readonly ShareListGoods[]): void {
    for (const item of withoutRepeats(items, list)) list.push({ ...item })
  }
  function append(items: readonly ShareListGoods[]): void {
    pushNew(loadedGoods, items)
    pushNew(goods.value, items)
  }
  append(first)
  const isChanged = computed(() => JSON.stringify(goods.value) !== JSON.stringify(loadedGoods))

  const state = reactive({ hasMore: Boolean(shareListId), isLoading: false })
  const removed = new Set<string>()
  let page = 0
  let previousRows: ShareListGoodsRecord[] = []
  let currentLoad: Promise<void> | undefined

  async function readNext(id: string) {
    state.isLoading = true
    try {
      const { rows, isLast } = await readGoodsPage(id, page + 1, previousRows)
      page++
      previousRows = rows
      state.hasMore = !isLast
      append(rows.map((row) => toShareListGoods(row)).filter(({ originGoodsId }) => !removed.has(originGoodsId)))
    } finally {
      state.isLoading = false
    }
  }
  /** Loads the next page. If one is already loading, waits for that one instead. */
  async function loadNext(): Promise<void> {
    if (!shareListId || !state.hasMore) return
    currentLoad ??= readNext(shareListId).finally(() => {
      currentLoad = undefined
    })
    await currentLoad
  }
  /** Resolves with whether all goods have loaded. */
  async function loadAll(): Promise<boolean> {
    try {
      while (state.hasMore) await loadNext()
      return true
    } catch {
      return false
    }
  }

  /**
   * Adds goods, except those that the list already contains. Call `loadAll` before. Otherwise the added goods would
   * replace the same ones on pages that haven't loaded yet.
   */
  function add(items: readonly ShareListGoods[]): void {
    for (const { originGoodsId } of items) removed.delete(originGoodsId)
    pushNew(goods.value, items)
  }
  function remove(item: ShareListGoods): void {
    goods.value = goods.value.filter((other) => other !== item)
    if (item.originGoodsId) removed.add(item.originGoodsId)
  }

  return { goods, state, isChanged, loadNext, loadAll, add, remove }
}
