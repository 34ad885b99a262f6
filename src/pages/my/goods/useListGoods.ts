import { computed, reactive, ref } from 'vue'
import type { ShareListGoodsRecord } from '@/common/service/shareLists'
import type { ShareListGoods } from '@/store/modules/shareList'
import { readGoodsPage, withoutRepeats } from './shareListGoods'
import { toShareListGoods } from './shareListRecords'

/**
 * The goods of the list in the editor. Those of a saved list come page by page, behind what the user has added or moved meanwhile; it may
 * only be written back after `loadAll`. `first`: those that a new list begins with.
 */
export function useListGoods(shareListId?: string, first: readonly ShareListGoods[] = []) {
  const goods = ref<ShareListGoods[]>([])
  /** As they came. */
  const given: ShareListGoods[] = []
  function take(items: readonly ShareListGoods[]): void {
    for (const held of [given, goods.value]) held.push(...withoutRepeats(items, held).map((item) => ({ ...item })))
  }
  take(first)
  const isChanged = computed(() => JSON.stringify(goods.value) !== JSON.stringify(given))

  const state = reactive({ hasMore: Boolean(shareListId), isLoading: false })
  const removed = new Set<string>()
  let page = 0
  let former: ShareListGoodsRecord[] = []
  let running: Promise<void> | undefined

  async function readNext(id: string) {
    state.isLoading = true
    try {
      const { rows, isLast } = await readGoodsPage(id, page + 1, former)
      page++
      former = rows
      state.hasMore = !isLast
      take(rows.map((row) => toShareListGoods(row)).filter(({ originGoodsId }) => !removed.has(originGoodsId)))
    } finally {
      state.isLoading = false
    }
  }
  /** Whoever asks while a page is on its way waits for that one. */
  async function loadNext(): Promise<void> {
    if (!shareListId || !state.hasMore) return
    running ??= readNext(shareListId).finally(() => {
      running = undefined
    })
    await running
  }
  async function loadAll(): Promise<void> {
    while (state.hasMore) await loadNext()
  }

  /** Those that the list holds already are passed over: `loadAll` comes first, or the stored ones would have to give way to these. */
  function add(items: readonly ShareListGoods[]): void {
    for (const { originGoodsId } of items) removed.delete(originGoodsId)
    goods.value.push(...withoutRepeats(items, goods.value).map((item) => ({ ...item })))
  }
  function remove(item: ShareListGoods): void {
    goods.value = goods.value.filter((other) => other !== item)
    if (item.originGoodsId) removed.add(item.originGoodsId)
  }

  return { goods, state, isChanged, loadNext, loadAll, add, remove }
}
