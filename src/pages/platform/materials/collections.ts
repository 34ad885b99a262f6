import dayjs from 'dayjs'
import type { GoodsItem } from '@/base/goodsItem'
import { isFilled } from '@/base/isFilled'
import { readTime } from '@/base/times'
import type { ListTab } from '@/common/paging'
import { query } from '@/common/service/client'
import type { ListReply } from '@/common/service/lists'
import { dictLabel, loadDict } from '@/common/settings/dictionary'
import { isJd, type MaterialGoodsRecord, mapMaterialGoods } from './materialGoods'

/** A ready-made collection of goods that promoters can share. */
export interface MaterialCollection {
  id?: number
  materialName?: string
  updateTime?: number | string
  couponNames?: string[]
  previewGoods?: GoodsItem[]
  totalCount?: number | string
}

/** Loads the platforms that have collections. Resolves with an empty list if that fails. */
export async function loadPlatforms(): Promise<ListTab[]> {
  const items = await loadDict('MaterialCenterPlatform').catch(() => [])
  return items.flatMap((item) => {
    const key = item.itemValue || item.itemKey
    return key ? [{ key: String(key), name: dictLabel(item) }] : []
  })
}

export async function loadCollections(allianceType: string, keyword: string): Promise<MaterialCollection[]> {
  const search = keyword ? { materialName: keyword } : {}
  const queryParams = isJd(allianceType) ? search : { allianceType, ...search }
  const body = { currentPage: 1, pageSize: 20, queryParams }
  const path = isJd(allianceType) ? '/api/homePage/getJdMaterialBlockList' : '/api/homePage/getMaterialBlockList'
  type CollectionRecord = Omit<MaterialCollection, 'previewGoods'> & { previewGoods?: MaterialGoodsRecord[] }
  const { data } = await query<ListReply<CollectionRecord> | null>(path, body)
  return (data?.resultList ?? []).map((collection) => ({
    ...collection,
    previewGoods: (collection.previewGoods ?? []).map((record) => mapMaterialGoods(record, allianceType)),
  }))
}

const sections = [
  { key: 'today', title: '🔥 今日更新', daysAgo: 0 },
  { key: 'yesterday', title: '昨日合集', daysAgo: 1 },
  { key: 'history', title: '历史合集 👇', daysAgo: undefined },
] as const

/** Groups collections by the day of their last update. Those without a valid date go into the history group. */
export function groupMaterialCollections(collections: readonly MaterialCollection[]) {
  const today = dayjs().startOf('day')
  /** Returns 0 for today and 1 for yesterday, and undefined for any other day and for an invalid date. */
  function daysAgoOf({ updateTime }: MaterialCollection): 0 | 1 | undefined {
    const day = readTime(updateTime)?.startOf('day')
    const daysAgo = day && today.diff(day, 'day')
    return daysAgo === 0 || daysAgo === 1 ? daysAgo : undefined
  }
  return sections
    .map((section) => ({
      ...section,
      list: collections.filter((collection) => daysAgoOf(collection) === section.daysAgo),
    }))
    .filter(({ list }) => list.length)
}

/** The number of goods in a collection. If the total is missing, it is the number of goods that the card shows. */
export function goodsCount({ totalCount, previewGoods }: MaterialCollection): number {
  return isFilled(totalCount) ? Number(totalCount) || 0 : Math.min(previewGoods?.length ?? 0, 4)
}
