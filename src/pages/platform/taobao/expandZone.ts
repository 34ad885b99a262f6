import type { GoodsItem } from '@/base/goodsItem'
import { settings } from '@/base/settings'
import { cashbackOf, type TaobaoRecord } from '@/base/taobaoRecord'
import { query } from '@/common/service/client'
import type { ListReply } from '@/common/service/lists'
import type { ChannelList, Filters } from '../channel/channels'

const firstAboveZero = <Value>(...values: Value[]): Value | undefined => values.find((value) => Number(value) > 0)

export function mapExpandZoneGoods(record: TaobaoRecord): GoodsItem {
  const goods = record.itemBasicInfo ?? {}
  const { finalPromotionPrice, zkFinalPrice, reservePrice, ...offers } = record.pricePromotionInfo ?? {}
  const promotions = offers.finalPromotionPathList ?? []
  const described = (word: string, among = promotions) =>
    among.find(({ promotionTitle }) => promotionTitle?.includes(word))?.promotionDesc ?? ''
  const coupon = promotions.find(({ promotionTitle = '' }) => ['商品券', '店铺券'].includes(promotionTitle))
  return {
    allianceType: 'TAOBAO',
    isExpandZone: true,
    originGoodsId: record.itemId,
    title: goods.title,
    image: goods.pictUrl ?? '',
    currentPrice: firstAboveZero(finalPromotionPrice, zkFinalPrice),
    originalPrice: firstAboveZero(reservePrice, zkFinalPrice),
    storeName: goods.shopTitle,
    salesVolume: goods.annualVol || goods.volume,
    category: goods.categoryId,
    couponAmount: coupon?.promotionFee || 0,
    cashbackAmount: cashbackOf(record).toFixed(2),
    officialDiscountDesc: described('88VIP'),
    subsidyDesc: described('补贴'),
    taoGoldCoin: described('淘金币', offers.morePromotionList ?? []),
  }
}

/**
 * Goods with an increased rebate. The request expects the filters beside `pageNo`, not in
 * `queryParams`, and without empty ones.
 */
export const expandZone: ChannelList = {
  banner: `${settings.staticHost}/app/images/platform/tb/pzzq_banner.png`,
  async load({ currentPage: pageNo, pageSize, queryParams }) {
    const { keyword, sort, ...limits } = queryParams as Filters
    const body = { pageNo, pageSize, keyword: keyword || undefined, sort: sort || undefined, ...limits }
    const { data } = await query<ListReply<TaobaoRecord> | null>('/api/expandZone/goodsList', body)
    return { data: { ...data, resultList: (data?.resultList ?? []).map(mapExpandZoneGoods) } }
  },
  paging: { consecutiveEmptyToEnd: 5 },
  filters: { keyword: '', sort: '' },
  sorts: {
    filter: 'sort',
    tabs: [
      { name: '综合', value: '' },
      { name: '价格', down: 'price_desc', up: 'price_asc' },
    ],
  },
  priceLimits: { lowest: 'minPrice', highest: 'maxPrice' },
  empty: { text: '暂无数据', picture: `${settings.staticHost}/app/images/nodata/search.png` },
}
