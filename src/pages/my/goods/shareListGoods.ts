import { sureOf } from '@/common/answers/sureOf'
import { takeTurns } from '@/common/answers/takeTurns'
import { getGoodsDetail } from '@/common/service/goodsDetail'
import { getShareListDetail, getShareListGoodsPage, type ShareListGoodsRecord, saveShareList } from '@/common/service/shareLists'
import { type ShareListGoods, useShareListStore } from '@/store/modules/shareList'
import { buildShareListSaveReq, normalizeDetailGoods, normalizeShareListDetail, toShareListGoods } from './shareListRecords'

const pageSize = 20

/**
 * The changes of share lists. Each writes a whole list: whoever reads one to write it back does so in turn, or waits by `await inTurn()`,
 * else the goods from before a slow saving would come back.
 */
export const inTurn = takeTurns()

export interface GoodsPage {
  rows: ShareListGoodsRecord[]
  isLast: boolean
}

/**
 * One page of a list's goods, from 1; `former` holds the rows of the page before. What is written back replaces the whole list, so the
 * end is where the total says; a page that holds less than it should isn't the end, and one that is missing is a failure. Without a
 * total the list ends with a page that brings nothing, or only the former one once more.
 */
export async function readGoodsPage(
  shareListId: string,
  currentPage: number,
  former: readonly ShareListGoodsRecord[] = [],
): Promise<GoodsPage> {
  const { data } = await getShareListGoodsPage({ currentPage, pageSize, queryParams: { shareListId } })
  const total = Number(data?.totalCount) || 0
  const sent = data?.resultList ?? []
  const rows = !total && JSON.stringify(sent) === JSON.stringify(former) ? [] : sent
  const isLast = total ? currentPage * pageSize >= total : !rows.length
  if (!rows.length && total > (currentPage - 1) * pageSize) throw new Error('商品未加载完')
  return { rows, isLast }
}

/** All goods of a list, in its order. Fails where one page can't be had. */
export async function fetchAllShareListGoods(shareListId: string): Promise<ShareListGoodsRecord[]> {
  const goods: ShareListGoodsRecord[] = []
  let former: ShareListGoodsRecord[] = []
  for (let page = 1; ; page++) {
    const { rows, isLast } = await readGoodsPage(shareListId, page, former)
    goods.push(...rows)
    if (isLast) return goods
    former = rows
  }
}

/** Completes the goods that wait for a list, and keeps them so. The reasons that they came with stay. Fails where one can't be asked for. */
export async function loadPendingGoodsDetails(): Promise<ShareListGoods[]> {
  const { pendingGoods } = useShareListStore()
  if (!pendingGoods.length) throw new Error('无可添加商品')
  const found: ShareListGoods[] = []
  for (const { originGoodsId, allianceType, reasons } of pendingGoods) {
    if (!originGoodsId) continue
    const goods = normalizeDetailGoods((await getGoodsDetail({ originGoodsId, allianceType: allianceType as never })).data)
    if (goods) found.push(reasons.length ? { ...goods, reasons } : goods)
  }
  if (!found.length) throw new Error('商品详情获取失败')
  useShareListStore().setPendingGoods(found)
  return found
}

interface Addition {
  shareListId: string
  goods: ShareListGoods | readonly ShareListGoods[]
}

/** Puts goods at the end of a saved list; those that it holds already are passed over. */
export const addGoodsToShareList = (addition: Addition) => inTurn(() => addGoods(addition))

async function addGoods({ shareListId, goods }: Addition): Promise<{ skipped: boolean; added: number }> {
  const wanted = [goods].flat().filter(({ originGoodsId }) => originGoodsId)
  if (!shareListId || !wanted.length) throw new Error('参数无效')
  const [detail, present] = await Promise.all([getShareListDetail({ shareListId }), fetchAllShareListGoods(shareListId)])
  const shareList = normalizeShareListDetail(detail.data, present)
  if (!shareList) throw new Error('清单不存在')
  const added = withoutRepeats(wanted, shareList.goods)
  if (!added.length) return { skipped: true, added: 0 }
  const whole = { ...shareList, shareListId: shareList.shareListId || shareListId, goods: [...shareList.goods, ...added] }
  const areThere = async () => {
    const stored = (await fetchAllShareListGoods(shareListId)).map((item) => toShareListGoods(item))
    return !withoutRepeats(added, stored).length
  }
  await sureOf(() => saveShareList(buildShareListSaveReq(whole)), areThere)
  return { skipped: false, added: added.length }
}

/** Those of the new goods that aren't present yet, each once. Goods without an id can't be told apart: they all count as new. */
export function withoutRepeats(goods: readonly ShareListGoods[], present: readonly ShareListGoods[]): ShareListGoods[] {
  const known = new Set(present.map(({ originGoodsId }) => originGoodsId))
  return goods.filter(({ originGoodsId }) => !originGoodsId || (!known.has(originGoodsId) && known.add(originGoodsId)))
}
