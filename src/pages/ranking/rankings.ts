import { reactive } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import { type ListTab, pageOf, type TabKey, tabsOf, usePagination } from '@/common/paging'
import { queryHotSalesRanking } from '@/common/service/goodsLists'
import type { ListRequest } from '@/common/service/lists'
import { withMaterials } from './goodsMaterials'

/** The sales figure that a ranking shows. */
export interface SalesFigure {
  field: keyof GoodsItem & ('salesVolume' | 'twoHoursSales' | 'dailySales')
  label: string
}
export const totalSales: SalesFigure = { field: 'salesVolume', label: '热销' }

export interface Ranking extends ListTab {
  /** The number of the platform. Only the rankings use these numbers. */
  platformType: number
  rankingType: number | ''
  /** The first category is open at the start. */
  categories?: ListTab[]
  sales: SalesFigure
}
export interface RankingPlatform extends ListTab {
  rankings: Ranking[]
}

const taobaoCategories = tabsOf(
  [0, '全部'],
  [1, '美食'],
  [2, '居家日用'],
  [3, '女装'],
  [4, '美妆'],
  [5, '数码家电'],
  [6, '鞋品'],
  [7, '男装'],
  [8, '内衣'],
  [9, '母婴'],
  [10, '家装家纺'],
  [11, '文娱车品'],
  [12, '配饰'],
  [13, '箱包'],
  [14, '户外运动'],
)
const douyinCategories = tabsOf(
  [0, '全部'],
  [1, '食品饮料'],
  [2, '日用家居'],
  [3, '美妆护肤'],
  [4, '母婴童玩'],
  [6, '个护家清'],
  [26, '生鲜水果'],
  [27, '3C数码家电'],
  [28, '酒类/茶叶'],
  [29, '服饰鞋包'],
  [16, '其他'],
)
const kuaishouCategories = tabsOf(
  [1524, '男装'],
  [9006, '美容护肤'],
  [1582, '女装'],
  [3116, '住宅家具'],
  [1065, '手机数码/电脑办公'],
  [1056, '美妆'],
  [1084, '家用电器'],
  [3790, '户外/垂钓装备'],
  [3791, '婴童/寝居用品'],
  [1171, '粮油调味'],
  [1181, '酒类'],
)

const ranking = (name: string, rankingType: number | '', more: Partial<Ranking> = {}) => ({
  name,
  rankingType,
  sales: totalSales,
  ...more,
})

const table = [
  {
    name: '淘宝',
    rankings: [
      ranking('实时榜', 1, { categories: taobaoCategories, sales: { field: 'twoHoursSales', label: '两小时疯抢' } }),
      ranking('全天榜', 2, { categories: taobaoCategories, sales: { field: 'dailySales', label: '今日热销' } }),
      ranking('热推榜', 3),
    ],
  },
  { name: '京东', rankings: [ranking('实时热销榜', 1), ranking('高佣热推榜', 2), ranking('今日热销榜', 3)] },
  { name: '拼多多', rankings: [ranking('实时热销榜', 5), ranking('今日热销榜', 6), ranking('高佣热推榜', 7)] },
  { name: '抖音', rankings: [ranking('全部', '', { categories: douyinCategories })] },
  { name: '唯品会', rankings: [ranking('实时热销榜', 0), ranking('高佣热推榜', 1)] },
  {
    name: '快手',
    rankings: ['今日榜', '七日榜', '30日榜'].map((name, type) =>
      ranking(name, type, { categories: kuaishouCategories }),
    ),
  },
]

export const rankingPlatforms: readonly RankingPlatform[] = table.map(({ name, rankings }, platformType) => ({
  key: platformType,
  name,
  rankings: rankings.map((each, index) => ({ ...each, platformType, key: `${platformType}-${index + 1}` })),
}))

/** Creates the list of a ranking. It is kept when the component that shows it is removed. */
export function createRankingList({ platformType, rankingType, categories }: Ranking) {
  const queryParams = reactive<{ platformType: number; rankingType: number | ''; goodsType?: TabKey }>({
    platformType,
    rankingType,
    goodsType: categories?.[0]?.key,
  })
  const list = usePagination(
    async (body: ListRequest) => {
      const page = pageOf(await queryHotSalesRanking(body))
      return { ...page, list: await withMaterials(page.list ?? []) }
    },
    { pageSize: 10, pageField: { requestId: 'requestId' }, quietUpTo: 0, params: { queryParams } },
  )
  function choose(category: TabKey): void {
    queryParams.goodsType = category
    void list.refresh()
  }
  return { queryParams, list, choose }
}
export type RankingList = ReturnType<typeof createRankingList>
