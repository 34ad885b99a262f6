import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { post, query } from '@/common/service/client'
import type { GoodsFootprint } from '@/common/service/goods'

/** For additional data on the page. A failed request shows no toast, because the user doesn't miss the data. */
const withoutToast = { isQuiet: true }

interface PricedGoods {
  allianceType?: AllianceType
  originGoodsId?: string
}

export interface PricePoint {
  /** The day of the price. Some points have none. */
  recordDate?: string | null
  price: number
}
/** `timeOption` 3 means the last 90 days. */
export const getPriceTrendV2 = (body: PricedGoods & { timeOption: 3; title?: string }) =>
  query<PricePoint[] | null>('/api/goodsDetail/getPriceTrendV2', body, withoutToast)

type RelatedGoods = Pick<
  GoodsItem,
  'allianceType' | 'id' | 'originGoodsId' | 'cid1' | 'cid2' | 'cid3' | 'subdivisionId'
>
export const getSimilarGoodsRecommend = (body: RelatedGoods) =>
  query<GoodsItem[] | null>('/api/goodsDetail/getSimilarGoodsRecommend', body, withoutToast)
export const getGoodsDetailCommunityMaterialListDTO = (body: RelatedGoods) =>
  query<Pick<GoodsItem, 'communityMaterials' | 'momentsMarketingInfo'> | null>(
    '/api/goodsDetail/getGoodsDetailCommunityMaterialListDTO',
    body,
    withoutToast,
  )

/** A line of news about a user who has bought the goods. */
export interface PurchaseLine {
  nickname?: string
  time?: string
  content?: string
}
export const playDetailBroadcast = () =>
  query<PurchaseLine[] | null>('/api/mktPukBanner/playDetailBroadcast', undefined, withoutToast)

export const addGoodsCollection = (body: GoodsFootprint) => post('/api/userGoodsCollection/add', body)
export const cancelGoodsCollection = (body: { originGoodsId?: string }) =>
  post('/api/userGoodsCollection/cancelCollection', body)

export const subscribeGetGoodsDetail = (body: PricedGoods & { targetPrice: string }) =>
  post('/api/goodsDetail/subscribeGetGoodsDetail', body)
export const stopSubscribeGetGoodsDetail = (body: PricedGoods & { targetPrice: 0 }) =>
  post('/api/goodsDetail/stopSubscribeGetGoodsDetail', body)
