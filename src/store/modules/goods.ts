import { defineStore } from 'pinia'
import type { GoodsItem, Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'

/** A Taobao brand, as its channel lists it. */
export interface BrandInfo {
  brandId?: string | number
  id?: string | number
  /** May hold two names joined by "/". */
  brandName?: string
  brandIcon?: string
  /** In place of a missing `brandIcon`. */
  brandImage?: string
  fansNum?: number
  /** A short tag. */
  brandPlain?: string
  introduce?: string
  brandGoodsListRespDTOS?: (GoodsItem & { productImage?: string })[]
}

export interface GiftMoneyCampaign {
  id?: string | number
  confId?: string | number
  allianceType?: AllianceType
  goodsName?: string
  goodsImg?: string
  /** After the coupon. */
  couponPrice?: Yuan
  originalPrice?: Yuan
  couponAmount?: Yuan
  /** The gift money that each buyer receives. */
  perAmount?: Yuan
}

/** What a list hands to the page that it opens, which shows it before its own request answers. */
export const useGoodsStore = defineStore('goods', {
  state: () => ({
    goodsInfoTemp: {} as GoodsItem,
    brandInfo: {} as BrandInfo,
    ljGoodsInfo: {} as GiftMoneyCampaign,
  }),
  actions: {
    setGoodsInfoTemp(item: GoodsItem) {
      this.goodsInfoTemp = item
    },
    setBrandInfo(info: BrandInfo) {
      this.brandInfo = info
    },
    setLjGoodsInfo(info: GiftMoneyCampaign) {
      this.ljGoodsInfo = info
    },
  },
})
