import type { AllianceType } from '@/base/platforms'
import { createRequestQueue } from '@/common/requests/createRequestQueue'
import { sendAndVerify } from '@/common/requests/sendAndVerify'
import { getGoodsDetail } from '@/common/service/goodsDetail'
import {
  getShareListDetail,
  getShareListGoodsPage,
  type ShareListGoodsRecord,
  saveShareList,
} from '@/common/service/shareLists'
import { type ShareListGoods, useShareListStore } from '@/store/modules/shareList'
import {
  buildShareListSaveReq,
  normalizeDetailGoods,
  normalizeShareListDetail,
  toShareListGoods,
} from './shareListRecords'

const pageSize = 20

/**
 * Runs the changes of share lists one after another. Each change saves a whole list, so code that reads a list in order
 * to save it later must be added here, too, or wait with `await shareListChanges.ended()`. Otherwise it could read the
 * goods from before a slow save, and restore them.
 */
export const shareListChanges = createRequestQueue()

export interface GoodsPage {
  rows: ShareListGoodsRecord[]
  isLast: boolean
}

/**
 * Loads one page of a list's goods. Pages count from 1, and `previousRows` are those of the page before. Saving
 * replaces the whole list, so no goods may be missed: the list ends where its total says, not at the first short
 * page, and an empty page before that is an error. Without a total, the list ends with a page that is empty or only
 * repeats the previous one.
 */
export async function readGoodsPage(
  shareListId: string,
  currentPage: number,
  previousRows: readonly ShareListGoodsRecord[] = [],
): Promise<GoodsPage> {
  const { data } = await getShareListGoodsPage({ currentPage, pageSize, queryParams: { shareListId } })
  const total = Number(data?.totalCount) || 0
  const sent = data?.resultList ?? []
  const isRepeated = !total && JSON.stringify(sent) === JSON.stringify(previousRows)
  const rows = isRepeated ? [] : sent
  const isLast = total ? currentPage * pageSize >= total : !rows.length
  if (!rows.length && total > (currentPage - 1) * pageSize) throw new Error('商品未加载完')
  return { rows, isLast }
}

/** Loads all goods of a list, in its order. Rejects if a page can't be loaded. */
export async function fetchAllShareListGoods(shareListId: string): Promise<ShareListGoodsRecord[]> {
  const goods: ShareListGoodsRecord[] = []
  let previousRows: ShareListGoodsRecord[] = []
  for (let page = 1; ; page++) {
    const { rows, isLast } = await readGoodsPage(shareListId, page, previousRows)
    goods.push(...rows)
    if (isLast) return goods
    previousRows = rows
  }
}

/**
 * Loads the details of the pending goods and puts them into the store. Their own reasons are kept.
 * Rejects if a request fails.
 */
export async function loadPendingGoodsDetails(): Promise<ShareListGoods[]> {
  const { pendingGoods } = useShareListStore()
  if (!pendingGoods.length) throw new Error('无可添加商品')
  const found: ShareListGoods[] = []
  for (const { originGoodsId, allianceType, reasons } of pendingGoods) {
    if (!originGoodsId) continue
    const goods = normalizeDetailGoods(
      (await getGoodsDetail({ originGoodsId, allianceType: allianceType as AllianceType })).data,
    )
    if (goods) found.push(reasons.length ? { ...goods, reasons } : goods)
  }
  if (!found.length) throw new Error('商品详情获取失败')
  // The user may have gone back and chosen other goods in the meantime.
  if (useShareListStore().pendingGoods === pendingGoods) useShareListStore().setPendingGoods(found)
  return found
}

interface Addition {
  shareListId: string
  goods: ShareListGoods | readonly ShareListGoods[]
}

/** Adds goods to the end of a saved list. Skips those that it already contains. */
export const addGoodsToShareList = (addition: Addition) => shareListChanges.add(() => addGoods(addition))

async function addGoods({ shareListId, goods }: Addition): Promise<{ skipped: boolean; added: number }> {
  const wanted = [goods].flat().filter(({ originGoodsId }) => originGoodsId)
  if (!shareListId || !wanted.length) throw new Error('参数无效')
  const [detail, present] = await Promise.all([
    getShareListDetail({ shareListId }),
    fetchAllShareListGoods(shareListId),
  ])
  const shareList = normalizeShareListDetail(detail.data, present)
  if (!shareList) throw new Error('清单不存在')
  const added = withoutRepeats(wanted, shareList.goods)
  if (!added.length) return { skipped: true, added: 0 }
  const updatedList = {
    ...shareList,
    shareListId: shareList.shareListId || shareListId,
    goods: [...shareList.goods, ...added],
  }
  const areSaved = async () => {
    const stored = (await fetchAllShareListGoods(shareListId)).map((item) => toShareListGoods(item))
    return !withoutRepeats(added, stored).length
  }
  await sendAndVerify(() => saveShareList(buildShareListSaveReq(updatedList)), areSaved)
  return { skipped: false, added: added.length }
}

/**
 * Returns the goods that aren't in `present`, without duplicates. Goods without an ID can't be compared,
 * so they all count as new.
 */
export function withoutRepeats(goods: readonly ShareListGoods[], present: readonly ShareListGoods[]): ShareListGoods[] {
  const known = new Set(present.map(({ originGoodsId }) => originGoodsId))
  const added: ShareListGoods[] = []
  for (const item of goods) {
    if (item.originGoodsId && known.has(item.originGoodsId)) continue
    known.add(item.originGoodsId)
    added.push(item)
  }
  return added
}
