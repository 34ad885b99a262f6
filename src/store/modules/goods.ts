import { defineStore } from 'pinia'
import type { GoodsItem, Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import type { TaobaoBrand } from '@/common/service/goodsLists'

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
    brandInfo: {} as TaobaoBrand,
    ljGoodsInfo: {} as GiftMoneyCampaign,
  }),
  actions: {
    setGoodsInfoTemp(item: GoodsItem) {
      this.goodsInfoTemp = item
    },
    setBrandInfo(info: TaobaoBrand) {
      this.brandInfo = info
    },
    setLjGoodsInfo(info: GiftMoneyCampaign) {
      this.ljGoodsInfo = info
    },
  },
})
