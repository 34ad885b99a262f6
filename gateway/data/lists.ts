import type { AllianceType } from '@/base/platforms'
import type { Fields } from '../family'
import { type GoodsSearchOptions, type SampleGoods, searchGoods } from './goods'

/**
 * The sort orders that lists request as `searchType`. Sorting by estimated commission has separate
 * numbers for JD and Pinduoduo.
 */
const sorts: Record<string, GoodsSearchOptions['sort']> = {
  1: 'price-down',
  2: 'price',
  3: 'sales-down',
  4: 'sales',
  5: 'earnings',
  7: 'rate',
  14: 'earnings',
}

/** Returns the goods that match the `queryParams` of a list request. */
export const findGoodsByQuery = (
  platform: GoodsSearchOptions['platform'],
  { queryParams: wanted = {} }: Fields,
): SampleGoods[] =>
  searchGoods({
    platform,
    keyword: wanted.keyword ?? wanted.searchName,
    category: wanted.cid ?? wanted.categoryName,
    sort: sorts[wanted.searchType],
    filter: ({ couponAmount, currentPrice, storeName, allianceType, allianceTypeId }) =>
      (!Number(wanted.hasCoupon) || couponAmount > 0) &&
      (!wanted.owner || storeName.includes('自营')) &&
      (!Number(wanted.tmall) || allianceType === 'TIANMAO' || allianceTypeId === 1) &&
      currentPrice >= Number(wanted.priceLowerLimit || 0) &&
      currentPrice <= Number(wanted.priceUpperLimit || Number.POSITIVE_INFINITY),
  })

/** Taobao's lists also contain goods from Tmall. */
export const taobao: AllianceType[] = ['TAOBAO', 'TIANMAO']
