import { defineStore } from 'pinia'
import type { GoodsItem } from '@/base/goodsItem'
import type { GiftMoneyCampaign } from '@/common/service/giftMoney'
import type { TaobaoBrand } from '@/common/service/goodsLists'

/** What a list hands to the page that it opens, which shows it before its own request answers. */
export const useGoodsStore = defineStore('goods', {
  isUsersOwn: true,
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
