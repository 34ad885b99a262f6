import type { PaginationState } from '@/common/paging'
import type { LocationInfo } from '@/store/modules/life'

export interface LifeTab {
  key: string
  name: string
  /** Small text below the name. */
  text: string
}

export const meituanTab = { key: 'mt', name: '美团', text: '外卖/到店/酒店' } as const
export const flashBuyTab = { key: 'elm', name: '淘宝闪购', text: '外卖/到店' } as const
const dineAndDashTab = { key: 'bwc', name: '霸王餐', text: '美食/外卖/奶茶' } as const
const fliggyTab = { key: 'fzlx', name: '飞猪', text: '机票/酒店/门票' } as const
export const lifeTabs = [meituanTab, flashBuyTab, dineAndDashTab, fliggyTab]
export type LifeTabKey = (typeof lifeTabs)[number]['key']

/** Fliggy's lists. The gateway numbers them in this order, from 1. */
export const fliggyLists = ['酒店名宿', '亲子门票', '自助餐饮']

interface MeituanCategory {
  name: string
  /** The numbers by which Meituan knows the category's goods. With several `topics`, there is a goods tab for each of them. */
  goods?: { platform: number; bizLine: number | null; topics: readonly number[] }
  /** The code of an activity. Its cards show if there are no goods. Otherwise its cover shows above the goods. */
  activity?: string
}
export const meituanCategories: readonly MeituanCategory[] = [
  { name: '外卖到家', goods: { platform: 1, bizLine: null, topics: [2, 3, 3] } },
  { name: '超值卡券', activity: 'MEITUAN_COUPON' },
  { name: '到店美食', goods: { platform: 2, bizLine: 1, topics: [2, 5, 3] }, activity: 'MEITUAN_GROUP_BUY' },
  { name: '商超蔬果', activity: 'MEITUAN_SUPERMARKET' },
  { name: '酒店民宿', goods: { platform: 2, bizLine: 3, topics: [3] } },
  { name: '景区门票', goods: { platform: 2, bizLine: 4, topics: [3] } },
  { name: '美团买药', goods: { platform: 1, bizLine: 5, topics: [3] } },
  { name: '休闲丽人', goods: { platform: 2, bizLine: 2, topics: [3] } },
]
export const meituanGoodsTabs = [
  { key: 0, name: '今日必推' },
  { key: 1, name: '实时热销' },
  { key: 2, name: '全部商品' },
]
export const hasGoodsTabs = ({ goods }: MeituanCategory): boolean => (goods?.topics.length ?? 0) > 1

/** The request parameters for the goods of a category in one of its goods tabs. */
export function meituanQuery({ goods }: MeituanCategory, goodsTab: number, place: LocationInfo | null) {
  const { platform = 1, bizLine = null, topics = [] } = goods ?? {}
  const { longitude, latitude } = place ?? {}
  return { platform, bizLine, listTopiId: topics[goodsTab] ?? topics[0], longitude, latitude }
}

/** Whether a list has failed to load and shows no rows. */
export const hasFailedEmpty = ({ data, failedLoad }: PaginationState<unknown>): boolean => failedLoad !== '' && !data.length

export const placeText = (place: LocationInfo | null): string => place?.poiName || place?.address || place?.city || '手动选择'

/** The opacity of the bar over the banner, from 0 to 1. All lengths are in px. Without a banner, the bar is opaque. */
export function barOpacity(scrollTop: number, bannerHeight: number, barHeight: number): number {
  const distance = bannerHeight - barHeight
  return distance > 0 ? Math.min(Math.max(scrollTop / distance, 0), 1) : 1
}
