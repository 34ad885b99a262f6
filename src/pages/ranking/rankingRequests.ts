import type { GoodsItem, Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'

/** The best-selling goods in the category of a goods item. The list has no pages. */
export const getHotSalesRanking = (body: Record<string, string | undefined>) =>
  query<GoodsItem[] | null>('/api/goodsDetail/getHotSalesRanking', body)

export interface OrderedGoods {
  id?: number | string
  goodsId?: string
  allianceType?: AllianceType
  image?: string
  title?: string
  originalPrice?: Yuan
  orderCount?: number | string
}

/** `queryParams` has a `rankingType` and a `rankingTimeRange`. */
export const getSalesRanking = (body: ListRequest) =>
  query<ListReply<OrderedGoods>>('/api/goodsOrderRanking/getSalesRanking', body)

/** A goods item with the figures of what promoters have sold. */
export interface PromotedGoods {
  productId?: string
  productImg?: string
  productName?: string
  rank?: number
  /** The price before the coupon. */
  price?: Yuan | null
  /** The price after the coupon. */
  couponPrice?: Yuan | null
  cashbackAmount?: Yuan | null
  /** The turnover. */
  gmv?: Yuan | null
  /** In percent. */
  commissionRate?: number | string | null
  orderCount?: number | string | null
}

/** `queryParams` has a `platform`, a `rankingType` and a `dateType`. */
export const queryOrderRanking = (body: ListRequest) =>
  query<ListReply<PromotedGoods>>('/api/roz/orderRanking/queryOrderRanking', body)

/** A message that an official group has posted about a goods item. */
export interface GroupMaterialMessage {
  msgId?: number | string
  roomId?: number | string
  roomType?: number
  roomName?: string
  roomAvatar?: string
  publishTime?: string | number
  /** The text is the first of these three fields that isn't empty. It can contain markup. */
  promotionMsg?: string
  textContent?: string
  textContents?: string[]
  /** Addresses of pictures. */
  imageContents?: string[]
  /** The link in the text. */
  goodsLink?: string
  allianceType?: AllianceType
  originGoodsId?: string
  /** Both fields are sent back to the gateway unchanged. */
  sourceMaterial?: number | string
  convertType?: number | string
}

/** `queryParams` has an `originGoodsId` and an `allianceTypeCode`. */
export const searchGoodsMaterialList = (body: ListRequest) =>
  query<ListReply<GroupMaterialMessage>>('/api/vov/vovGroupMaterial/searchGoodsMaterialList', body)
