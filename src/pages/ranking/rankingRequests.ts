import type { GoodsItem, Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { query } from '@/common/service/client'
import type { ListAnswer, ListRequest } from '@/common/service/lists'

/** What sells best in the category of a goods item; not paged. */
export const getHotSalesRanking = (body: Record<string, string | undefined>) =>
  query<GoodsItem[] | null>('/api/goodsDetail/getHotSalesRanking', body)

export interface IssuedGoods {
  id?: number | string
  goodsId?: string
  allianceType?: AllianceType
  image?: string
  title?: string
  originalPrice?: Yuan
  orderCount?: number | string
}

/** queryParams: rankingType, rankingTimeRange. */
export const getSalesRanking = (body: ListRequest) => query<ListAnswer<IssuedGoods>>('/api/goodsOrderRanking/getSalesRanking', body)

/** What promoters have sold of a goods item. */
export interface PromotedGoods {
  productId?: string
  productImg?: string
  productName?: string
  rank?: number
  /** Before the coupon. */
  price?: Yuan | null
  /** After it. */
  couponPrice?: Yuan | null
  cashbackAmount?: Yuan | null
  /** The turnover. */
  gmv?: Yuan | null
  /** Per cent. */
  commissionRate?: number | string | null
  orderCount?: number | string | null
}

/** queryParams: platform, rankingType, dateType. */
export const queryOrderRanking = (body: ListRequest) => query<ListAnswer<PromotedGoods>>('/api/roz/orderRanking/queryOrderRanking', body)

/** What an official group has posted about a goods item. */
export interface GroupMaterialMessage {
  msgId?: number | string
  roomId?: number | string
  roomType?: number
  roomName?: string
  roomAvatar?: string
  publishTime?: string | number
  /** Its text is the first of these that isn't empty; it may hold markup. */
  promotionMsg?: string
  textContent?: string
  textContents?: string[]
  /** Addresses of pictures. */
  imageContents?: string[]
  /** The link that the text carries. */
  goodsLink?: string
  allianceType?: AllianceType
  originGoodsId?: string
  /** Both go back to the gateway as they came. */
  sourceMaterial?: number | string
  convertType?: number | string
}

/** queryParams: originGoodsId, allianceTypeCode. */
export const searchGoodsMaterialList = (body: ListRequest) =>
  query<ListAnswer<GroupMaterialMessage>>('/api/vov/vovGroupMaterial/searchGoodsMaterialList', body)
