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

/** The order and the switches of one platform's results. */
export interface SearchWishes {
  /** 0: as the platform thinks; 1 and 2: by price; 3 and 4: by sales; 7 and 8: by commission. */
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
  /** Orders that it knows by another value. */
  searchTypes?: Readonly<Record<number, number | string>>
}

/** In the order in which they are offered. */
export const searchPlatforms: readonly SearchPlatform[] = [
  { key: 'tb', name: '淘宝', allianceType: 'TAOBAO', search: queryTaoBaoSearchGoodsWaterfall, switches: ['hasCoupon'] },
  {
    key: 'jd',
    name: '京东',
    allianceType: 'JD',
    search: queryJdSearchGoodsWaterfall,
    switches: ['hasCoupon', 'owner'],
    searchTypes: { 0: '', 8: 5 },
  },
  {
    key: 'pdd',
    name: '拼多多',
    allianceType: 'PDD',
    search: querySearchPddWaterfallGoods,
    switches: ['hasCoupon'],
    searchTypes: { 8: 14 },
  },
  { key: 'dy', name: '抖音', allianceType: 'DOUYIN', search: querySearchDouYinSelectedGoods, pageField: { requestId: 'requestId' } },
  { key: 'wph', name: '唯品会', allianceType: 'VIP', search: queryWphSearchGoodsWaterfall },
  { key: 'ks', name: '快手', allianceType: 'KUAISHOU', search: querySearchKuaiShouWaterfallGoods },
  { key: 'suning', name: '苏宁', allianceType: 'SUNING', search: querySuNingSearchGoodsWaterfall, switches: ['hasCoupon', 'owner'] },
]

/** The platform that a link names. Those that name none, or all of them, begin with the first. */
export const searchPlatform = (key: string | undefined): SearchPlatform =>
  searchPlatforms.find((platform) => platform.key === key) ?? searchPlatforms[0]!

export const switchNames: Record<Switch, string> = { hasCoupon: '优惠券', owner: '自营' }

/** What "综合" offers. */
export const defaultSorts = ({ searchTypes = {} }: SearchPlatform) => [
  { name: '综合排序', value: 0 },
  { name: '佣金比例由高到低', value: 7 },
  ...(8 in searchTypes ? [{ name: '预估佣金由高到低', value: 8 }] : []),
]

export const otherSorts = ({ key }: SearchPlatform): SortTab[] => [
  { name: '价格', up: 2, down: 1, first: 'up' },
  key === 'suning' ? { name: '销量', down: 3 } : { name: '销量', up: 4, down: 3, first: 'up' },
]

/** Further filters of Taobao: as typed, empty for what isn't chosen. */
export interface TaobaoFilters {
  priceLowerLimit: string
  priceUpperLimit: string
  tmall: 1 | ''
  freeshipRemoteDistrict: 1 | ''
}

/** Taobao picks for the phone that asks. Android's own number takes a permission, for which a search isn't worth asking. */
const deviceOfTaobao = () => ({ deviceType: isIos() ? 'idfa' : 'imei', deviceValue: isIos() ? useSystemStore().advertisingId : '' })

/** What a search asks the platform. */
export const searchParams = (
  { key, searchTypes }: SearchPlatform,
  { sort, hasCoupon, owner }: SearchWishes,
  keyword: string,
  filters?: TaobaoFilters,
) => ({
  keyword,
  searchType: searchTypes?.[sort] ?? sort,
  hasCoupon: hasCoupon ? 1 : undefined,
  owner: owner || undefined,
  ...(key === 'tb' && { ...filters, ...deviceOfTaobao() }),
})
