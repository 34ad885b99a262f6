import { promiseTimeout } from '@vueuse/core'
import { reactive, watch } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import { cleanMaterialText } from '@/base/materialText'
import { htmlToPlainText } from '@/base/text'
import { readTime } from '@/base/times'
import {
  batchLatestGoodsMaterials,
  type GoodsMaterialSummary,
  type LatestMaterial,
} from '@/common/service/sourceGroups'
import { useUserStore } from '@/store/modules/user'

/** Goods with the latest material that official groups have posted about them. */
export interface RankedGoods extends GoodsItem {
  /** The platform's name in materials, if it differs from `allianceType`. */
  allianceTypeCode?: string
  latestMaterial?: LatestMaterial | null
  /** Can contain markup. */
  promotionMsg?: string
  /** The link in the text. */
  goodsLink?: string
  latestMaterialTimeDesc?: string
  /** The group that has posted the material. */
  materialRoomName?: string
  /** How many groups have posted it. */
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

/** Fields of the summary take precedence over those of its material. */
function materialFields(summary: GoodsMaterialSummary, goods: RankedGoods): Partial<RankedGoods> {
  const material = summary.latestMaterial ?? {}
  return {
    latestMaterial: summary.latestMaterial ?? null,
    promotionMsg: summary.promotionMsg || material.promotionMsg || '',
    goodsLink: summary.goodsLink || material.goodsLink || goods.goodsLink || '',
    latestMaterialTimeDesc:
      summary.latestMaterialTimeDesc || material.publishTimeDesc || formatTimeAgo(material.publishTime),
    materialRoomName: summary.roomName || material.roomName || '',
    materialRoomCount: summary.roomCount ?? material.roomCount ?? 0,
  }
}

const platformOf = ({ allianceTypeCode, allianceType }: RankedGoods) => allianceTypeCode || allianceType || ''
const goodsMaterialKey = (originGoodsId: string | number = '', platform = '') => `${originGoodsId}__${platform}`
const keyOf = (goods: RankedGoods) => goodsMaterialKey(goods.originGoodsId, platformOf(goods))

/** The gateway accepts no more goods per request. */
const batchSize = 50

/** Adds the latest materials to the given goods, without copying them. Never rejects. */
export async function mergeGoodsMaterials(goods: RankedGoods[]): Promise<RankedGoods[]> {
  const known = goods.filter((item) => item.originGoodsId && platformOf(item))
  // The same goods can be in the list several times, but are requested only once.
  const knownByKey = new Map(known.map((item) => [keyOf(item), item]))
  const requested = Array.from(knownByKey.values(), (item) => ({
    originGoodsId: String(item.originGoodsId),
    allianceTypeCode: platformOf(item),
  }))
  const summaries = new Map<string, GoodsMaterialSummary>()
  try {
    for (let from = 0; from < requested.length; from += batchSize) {
      const { data } = await batchLatestGoodsMaterials({ goodsList: requested.slice(from, from + batchSize) })
      const batch = Array.isArray(data) ? data : (data?.list ?? data?.resultList ?? [])
      for (const summary of batch)
        summaries.set(goodsMaterialKey(summary.originGoodsId, summary.allianceTypeCode), summary)
    }
  } catch (error) {
    console.warn('Could not load the materials of these goods:', error)
    return goods
  }
  for (const item of known) {
    const summary = summaries.get(keyOf(item))
    if (summary) Object.assign(item, materialFields(summary, item))
  }
  return goods
}

/**
 * Resolves with the goods when their materials have loaded, but after 3 s at the latest. Materials that arrive
 * later appear in the rows that already show. Only signed-in users get materials, while the rankings
 * themselves are open to everyone.
 */
export async function withMaterials(goods: RankedGoods[]): Promise<RankedGoods[]> {
  if (goods.length && useUserStore().isLogin)
    await Promise.race([mergeGoodsMaterials(reactive(goods)), promiseTimeout(3000)])
  return goods
}

/** Loads the materials for the current rows when the user signs in while a ranking is open. */
export function useMaterialsOnLogin(rows: () => RankedGoods[]): void {
  watch(
    () => useUserStore().isLogin,
    (isLogin) => {
      if (isLogin) void mergeGoodsMaterials(rows())
    },
  )
}

/** Puts a text into one line. */
export const toPromotionLine = (text?: string): string =>
  htmlToPlainText(cleanMaterialText(text))
    .split(/\s*\n\s*/)
    .join('，')
    .replace(/，{2,}/g, '，')
    .replace(/^，|，$/g, '')

/** Says when and where the material was posted. */
export function materialSourceLabel(goods: RankedGoods): string {
  const { latestMaterial, latestMaterialTimeDesc: time, materialRoomName, materialRoomCount } = goods
  const roomName = materialRoomName || latestMaterial?.roomName
  if (!roomName) return latestMaterial ? time || '查看素材' : ''
  // Cutting the text itself could cut an emoji in half.
  const characters = [...roomName]
  const name = characters.length > 11 ? `${characters.slice(0, 11).join('')}...` : roomName
  const count = Number(materialRoomCount)
  const source = count > 1 ? `来自（${name}）等 ${count} 个源头群` : `来自（${name}）源头群`
  return time ? `${time} | ${source}` : source
}
