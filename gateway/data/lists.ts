import type { AllianceType } from '@/base/platforms'
import type { Fields } from '../family'
import { type GoodsQuestion, type SampleGoods, searchGoods } from './goods'

/** The orders that lists ask for as `searchType`. Estimated commission has a number of its own on JD and on Pinduoduo. */
const sorts: Record<string, GoodsQuestion['sort']> = {
  1: 'price-down',
  2: 'price',
  3: 'sales-down',
  4: 'sales',
  5: 'earnings',
  7: 'rate',
  14: 'earnings',
}

/** The goods that a list request's `queryParams` describe. */
export const listed = (platform: GoodsQuestion['platform'], { queryParams: wanted = {} }: Fields): SampleGoods[] =>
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

/** Taobao's lists hold Tmall's goods too. */
export const taobao: AllianceType[] = ['TAOBAO', 'TIANMAO']
