import dayjs from 'dayjs'
import type { GoodsItem } from '@/base/goodsItem'
import { dayLabel, readTime } from '@/base/times'
import { post, query } from '@/common/service/client'
import type { ListRequest } from '@/common/service/lists'

/** `ids` are the IDs of the favourites, not of their goods. */
export const deleteCollections = (body: { ids: GoodsItem['id'][] }) => post('/api/userGoodsCollection/delete', body)

interface FootprintReply {
  /** The goods by day, newest day first. */
  resultList?: Record<string, GoodsItem[]>
  totalCount?: number
}
/** Loads the goods that the user has viewed. `queryParams` can contain a `title` to search for. */
export const getFootprintPage = (body: ListRequest) =>
  query<FootprintReply | null>('/api/userGoodsFootprint/getPage', body)
export const clearFootprints = () => post('/api/userGoodsFootprint/deleteAll')

export type Footprint = GoodsItem & { date: string }
export interface FootprintGroup {
  date: string
  list: Footprint[]
}

export const footprintsOf = (days: FootprintReply['resultList']): Footprint[] =>
  Object.entries(days ?? {}).flatMap(([date, goods]) => (goods ?? []).map((item) => ({ ...item, date })))

/** Groups footprints by day. The goods of a day can be spread over several pages. */
export function groupsByDay(footprints: readonly Footprint[]): FootprintGroup[] {
  const groups = new Map<string, Footprint[]>()
  for (const item of footprints) groups.set(item.date, [...(groups.get(item.date) ?? []), item])
  return [...groups].map(([date, list]) => ({ date, list }))
}

/** Returns "今天", "昨天" or a date such as "5月9日". Dates in other years include the year. */
export function formatFootprintDate(date: string): string {
  const time = readTime(date)
  if (!time) return date
  if (!time.isSame(dayjs(), 'year')) return time.format('YYYY年M月D日')
  const label = dayLabel(date)
  return /天/.test(label) ? label : time.format('M月D日')
}
