import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { welfareListSharePreset } from '@/base/sharePresets'
import { query } from '@/common/service/client'
import { getDailyReportCategoryAll, getDailyReportPromotionPage } from '@/common/service/dailyReports'
import { goodsList } from '@/common/service/goodsLists'
import type { ChannelGoods, ChannelList } from '../channel/channels'
import ListFlqd from './component/list-flqd.vue'
import ListFlqdReport from './component/list-flqd-report.vue'

export interface WelfareCategory {
  id: number | string
  name: string
}
/** Goods that operators have selected. `discountInfo` says what a buyer has to do to pay only `finalPrice`. */
export type WelfareGoods = GoodsItem & { discountInfo?: string; finalPrice?: Yuan }

export const queryWelfareCategories = () =>
  query<WelfareCategory[] | null>('/api/roz/taoBao/queryCategoryList', { goodsType: 3 })
export const queryWelfareListBroadcast = () => query<string[] | null>('/api/roz/taoBao/queryWelfareListBroadcast')

/** The last category. It contains recent reports about offers instead of goods. */
export const reports: WelfareCategory = { id: -1, name: '实时线报' }

export const welfareList = ({ id }: WelfareCategory): ChannelList => ({
  load: goodsList('/api/roz/taoBao/queryWelfareList'),
  filters: { id },
  rows: ListFlqd,
  banner: welfareListSharePreset.posterBg,
  background: welfareListSharePreset.bgColor,
})

export const reportLists: ChannelGoods = {
  load: getDailyReportPromotionPage,
  async categories() {
    const { data } = await getDailyReportCategoryAll()
    return (data ?? []).map(({ code, name = '' }) => ({ key: code, name, pageSize: 20 }))
  },
  categoryFilter: 'code',
  reloadsOnChoose: true,
  reloadsOnCurrentTab: true,
  rows: ListFlqdReport,
}
