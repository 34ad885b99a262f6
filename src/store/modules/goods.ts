import { defineStore } from 'pinia'
import { toRaw } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import type { GiftMoneyCampaign } from '@/common/service/giftMoney'
import type { TaobaoBrand } from '@/common/service/goodsLists'

/** Records that a page passes to the one that it opens, which can then show them before its own request has loaded. */
export const useGoodsStore = defineStore('goods', {
  belongsToUser: true,
  state: () => ({
    goodsInfoTemp: {} as GoodsItem,
    brandInfo: {} as TaobaoBrand,
    ljGoodsInfo: {} as GiftMoneyCampaign,
    /**
     * Goods that a recommendation has just shown. `pages/platform/intention` takes them instead
     * of requesting them again.
     */
    pendingIntentionGoods: [] as readonly GoodsItem[],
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
    consumePendingIntentionGoods(): readonly GoodsItem[] {
      const goods = toRaw(this.pendingIntentionGoods)
      this.pendingIntentionGoods = []
      return goods
    },
  },
})
