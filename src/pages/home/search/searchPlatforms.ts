import type { AllianceType } from '@/base/platforms'
import type { ListTab } from '@/common/paging'
import {
  type goodsList,
  queryJdSearchGoodsWaterfall,
  querySearchDouYinSelectedGoods,
  querySearchKuaiShouWaterfallGoods,
  querySearchPddWaterfallGoods,
  querySuNingSearchGoodsWaterfall,
  queryTaoBaoSearchGoodsWaterfall,
  queryWphSearchGoodsWaterfall,
} from '@/common/service/goodsLists'
import type { SortTab } from '@/components/tabs/sortTabs'
import { isIos } from '@/platform/system'
import { useSystemStore } from '@/store/modules/system'

/** The sort order and the filters that the user chose for one platform. */
export interface SearchOptions {
  /** 0: the platform's default; 1 and 2: by price; 3 and 4: by sales; 7 and 8: by commission. */
  sort: number
  /** Only goods with a coupon. */
  hasCoupon: boolean
  /** Only goods that the platform sells itself. */
  owner: boolean
}
type Switch = 'hasCoupon' | 'owner'

export interface SearchPlatform extends ListTab {
  key: string
  allianceType: AllianceType
  search: ReturnType<typeof goodsList>
  switches?: readonly Switch[]
  /** Goods can also be sorted by the amount of the commission, not only by its rate. */
  sortsByCommission?: true
  /** Maps values of `sort` to the platform's own, if those are different. */
  searchTypes?: Readonly<Record<number, number | string>>
}

/** In the order of their tabs. */
export const searchPlatforms: readonly SearchPlatform[] = [
  { key: 'tb', name: '淘宝', allianceType: 'TAOBAO', search: queryTaoBaoSearchGoodsWaterfall, switches: ['hasCoupon'] },
  {
    key: 'jd',
    name: '京东',
    allianceType: 'JD',
    search: queryJdSearchGoodsWaterfall,
    switches: ['hasCoupon', 'owner'],
    sortsByCommission: true,
    searchTypes: { 0: '', 8: 5 },
  },
  {
    key: 'pdd',
    name: '拼多多',
    allianceType: 'PDD',
    search: querySearchPddWaterfallGoods,
    switches: ['hasCoupon'],
    sortsByCommission: true,
    searchTypes: { 8: 14 },
  },
  {
    key: 'dy',
    name: '抖音',
    allianceType: 'DOUYIN',
    search: querySearchDouYinSelectedGoods,
    pageField: { requestId: 'requestId' },
  },
  { key: 'wph', name: '唯品会', allianceType: 'VIP', search: queryWphSearchGoodsWaterfall },
  { key: 'ks', name: '快手', allianceType: 'KUAISHOU', search: querySearchKuaiShouWaterfallGoods },
  {
    key: 'suning',
    name: '苏宁',
    allianceType: 'SUNING',
    search: querySuNingSearchGoodsWaterfall,
    switches: ['hasCoupon', 'owner'],
  },
]

/** The platform with this key. Links without a key, or with "zh" for all platforms, open the first one. */
export const searchPlatform = (key: string | undefined): SearchPlatform =>
  searchPlatforms.find((platform) => platform.key === key) ?? searchPlatforms[0]!

export const switchNames: Record<Switch, string> = { hasCoupon: '优惠券', owner: '自营' }

/** The sort orders in the menu "综合". */
export const defaultSorts = ({ sortsByCommission }: SearchPlatform) => [
  { name: '综合排序', value: 0 },
  { name: '佣金比例由高到低', value: 7 },
  ...(sortsByCommission ? [{ name: '预估佣金由高到低', value: 8 }] : []),
]

export const otherSorts = ({ key }: SearchPlatform): SortTab[] => [
  { name: '价格', up: 2, down: 1, first: 'up' },
  key === 'suning' ? { name: '销量', down: 3 } : { name: '销量', up: 4, down: 3, first: 'up' },
]

/** Additional filters for Taobao. A filter that isn't set is an empty string. */
export interface TaobaoFilters {
  priceLowerLimit: string
  priceUpperLimit: string
  tmall: 1 | ''
  freeshipRemoteDistrict: 1 | ''
}

/**
 * Taobao chooses goods for the phone with this id. On Android the IMEI would need a permission, and a search isn't
 * important enough to ask for one, so it stays empty.
 */
const deviceOfTaobao = () => ({
  deviceType: isIos() ? 'idfa' : 'imei',
  deviceValue: isIos() ? useSystemStore().advertisingId : '',
})

export const searchParams = (
  { key, searchTypes }: SearchPlatform,
  { sort, hasCoupon, owner }: SearchOptions,
  keyword: string,
  filters?: TaobaoFilters,
) => ({
  keyword,
  searchType: searchTypes?.[sort] ?? sort,
  hasCoupon: hasCoupon ? 1 : undefined,
  owner: owner || undefined,
  ...(key === 'tb' && { ...filters, ...deviceOfTaobao() }),
})
