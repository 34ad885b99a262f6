import { defineStore } from 'pinia'
import type { GoodsItem } from '@/base/goodsItem'
import type { GiftMoneyCampaign } from '@/common/service/giftMoney'
import type { TaobaoBrand } from '@/common/service/goodsLists'

/** Records that a list passes to the page that it opens. The page shows them until its own request has loaded. */
export const useGoodsStore = defineStore('goods', {
  belongsToUser: true,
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
