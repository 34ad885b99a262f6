import { promiseTimeout } from '@vueuse/core'
import { reactive, watch } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import { cleanMaterialText } from '@/base/materialText'
import { htmlToPlainText } from '@/base/text'
import { readTime } from '@/base/times'
import { batchLatestGoodsMaterials, type GoodsMaterialSummary, type LatestMaterial } from '@/common/service/sourceGroups'
import { useUserStore } from '@/store/modules/user'

/** Goods with what official groups have posted about them last. */
export interface RankedGoods extends GoodsItem {
  /** The platform as materials name it, where that differs from `allianceType`. */
  allianceTypeCode?: string
  latestMaterial?: LatestMaterial | null
  /** May hold markup. */
  promotionMsg?: string
  /** The link that the text carries. */
  goodsLink?: string
  latestMaterialTimeDesc?: string
  /** The group that it came from … */
  materialRoomName?: string
  /** … and in how many groups it came. */
  materialRoomCount?: number
}

const minute = 60_000
const units: [span: number, name: string][] = [
  [24 * 60 * minute, '天前'],
  [60 * minute, '小时前'],
  [minute, '分钟前'],
]

export function formatTimeAgo(time?: string | number): string {
  const then = time ? readTime(time) : null
  if (!then) return ''
  const age = Date.now() - then.valueOf()
  const [span, name] = units.find(([least]) => age >= least) ?? []
  return span ? `${Math.round(age / span)}${name}` : '刚刚'
}

/** What the summary says goes before what its material says. */
function materialFields(summary: GoodsMaterialSummary, goods: RankedGoods): Partial<RankedGoods> {
  const material = summary.latestMaterial ?? {}
  return {
    latestMaterial: summary.latestMaterial ?? null,
    promotionMsg: summary.promotionMsg || material.promotionMsg || '',
    goodsLink: summary.goodsLink || material.goodsLink || goods.goodsLink || '',
    latestMaterialTimeDesc: summary.latestMaterialTimeDesc || material.publishTimeDesc || formatTimeAgo(material.publishTime),
    materialRoomName: summary.roomName || material.roomName || '',
    materialRoomCount: summary.roomCount ?? material.roomCount ?? 0,
  }
}

const platformOf = ({ allianceTypeCode, allianceType }: RankedGoods) => allianceTypeCode || allianceType || ''
const goodsMaterialKey = (originGoodsId: string | number = '', platform = '') => `${originGoodsId}__${platform}`
const keyOf = (goods: RankedGoods) => goodsMaterialKey(goods.originGoodsId, platformOf(goods))

/** The gateway takes no more at once. */
const batchSize = 50

/** Adds to the goods, in place, what was posted about them last. Never fails. */
export async function mergeGoodsMaterials(goods: RankedGoods[]): Promise<RankedGoods[]> {
  const known = goods.filter((item) => item.originGoodsId && platformOf(item))
  const asked = [...new Map(known.map((item) => [keyOf(item), item])).values()].map((item) => ({
    originGoodsId: String(item.originGoodsId),
    allianceTypeCode: platformOf(item),
  }))
  const summaries = new Map<string, GoodsMaterialSummary>()
  try {
    for (let from = 0; from < asked.length; from += batchSize) {
      const { data } = await batchLatestGoodsMaterials({ goodsList: asked.slice(from, from + batchSize) })
      const batch = Array.isArray(data) ? data : (data?.list ?? data?.resultList ?? [])
      for (const summary of batch) summaries.set(goodsMaterialKey(summary.originGoodsId, summary.allianceTypeCode), summary)
    }
  } catch (failure) {
    console.warn('No materials for these goods:', failure)
    return goods
  }
  for (const item of known) {
    const summary = summaries.get(keyOf(item))
    if (summary) Object.assign(item, materialFields(summary, item))
  }
  return goods
}

/**
 * The goods as a ranking shows them. Nobody waits longer than 3 s for their materials: those that come later show in the rows that are
 * there by then. They are for who is signed in; the rankings themselves are open to all.
 */
export async function withMaterials(goods: RankedGoods[]): Promise<RankedGoods[]> {
  if (goods.length && useUserStore().isLogin) await Promise.race([mergeGoodsMaterials(reactive(goods)), promiseTimeout(3000)])
  return goods
}

/** Who signs in while a ranking is open gets the materials for the rows that are there. */
export function useMaterialsOnLogin(rows: () => RankedGoods[]): void {
  watch(
    () => useUserStore().isLogin,
    (isLogin) => isLogin && mergeGoodsMaterials(rows()),
  )
}

/** The text in one line. */
export const toPromotionLine = (text?: string): string =>
  htmlToPlainText(cleanMaterialText(text))
    .split(/\s*\n\s*/)
    .join('，')
    .replace(/，{2,}/g, '，')
    .replace(/^，|，$/g, '')

/** When the material was posted, and where. */
export function materialSourceLabel(goods: RankedGoods): string {
  const { latestMaterial, latestMaterialTimeDesc: time, materialRoomName, materialRoomCount } = goods
  const room = [...(materialRoomName || latestMaterial?.roomName || '')]
  if (!room.length) return latestMaterial ? time || '查看素材' : ''
  const name = room.length > 11 ? `${room.slice(0, 11).join('')}...` : room.join('')
  const count = Number(materialRoomCount)
  const source = count > 1 ? `来自（${name}）等 ${count} 个源头群` : `来自（${name}）源头群`
  return time ? `${time} | ${source}` : source
}
