import type { GoodsItem, Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { post } from './client'
import { paths } from './paths'

export interface GoodsFootprint {
  allianceType?: AllianceType
  originGoodsId?: string
  title?: string
  storeName?: string
  goodsUrl?: string
  image?: string
  originalPrice?: Yuan
  couponId?: string
  couponLink?: string
  couponAmount?: Yuan
  currentPrice?: Yuan
  salesVolume?: number | string
  cashbackAmount?: Yuan
}

/** Converts a goods item into the format that footprints and favourites are saved in. */
export const footprintOf = (item: GoodsItem): GoodsFootprint => ({
  allianceType: item.allianceType,
  originGoodsId: item.originGoodsId,
  title: item.title,
  storeName: item.storeName,
  goodsUrl: item.goodsUrl,
  image: item.image,
  originalPrice: item.originalPrice,
  couponLink: item.couponLink,
  couponAmount: item.couponAmount,
  currentPrice: item.currentPrice,
  salesVolume: item.salesVolume,
  cashbackAmount: item.cashbackAmount,
})

/** Shows no toast if it fails, because the user isn't waiting for it. */
export const addGoodsFootprint = (body: GoodsFootprint) => post(paths.addGoodsFootprint, body, { isQuiet: true })
