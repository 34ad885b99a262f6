import { tabsOf } from '@/common/paging'
import type { LocationInfo } from '@/store/modules/life'

interface MeituanCategory {
  name: string
  /**
   * The numbers by which Meituan knows the category's goods. With several `topics`, there is a
   * goods tab for each of them.
   */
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
export const meituanGoodsTabs = tabsOf([0, '今日必推'], [1, '实时热销'], [2, '全部商品'])
export const hasGoodsTabs = ({ goods }: MeituanCategory): boolean => (goods?.topics.length ?? 0) > 1

/** The request parameters for the goods of a category in one of its goods tabs. */
export function meituanQuery({ goods }: MeituanCategory, goodsTab: number, place: LocationInfo | null) {
  const { platform = 1, bizLine = null, topics = [] } = goods ?? {}
  const { longitude, latitude } = place ?? {}
  return { platform, bizLine, listTopiId: topics[goodsTab] ?? topics[0], longitude, latitude }
}
