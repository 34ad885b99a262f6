import { defineStore } from 'pinia'
import type { GoodsItem } from '@/base/goodsItem'

export interface MerchbillItem extends GoodsItem {
  /** The item was added through a link. */
  link?: boolean
}

/**
 * Adds an item at the end or the start. If the list already has it, it's only replaced if it came from a
 * link and the new one didn't.
 */
function addTo(list: MerchbillItem[], item: MerchbillItem, where: 'start' | 'end'): void {
  const index = list.findIndex((kept) => kept.originGoodsId === item.originGoodsId)
  if (index >= 0) {
    if (list[index]?.link && !item.link) list[index] = item
  } else if (where === 'start') list.unshift(item)
  else list.push(item)
}

/**
 * The favourites that were chosen on the import page, unless they are for a share list: those are
 * in the store `shareList`.
 */
export const useMerchbillStore = defineStore('merchbill', {
  belongsToUser: true,
  state: () => ({ merchbillList: [] as MerchbillItem[] }),
  actions: {
    /**
     * With `append`, puts the new items in front of the existing ones. Otherwise, they replace all
     * items but those from links.
     */
    setMerchbillList(list: readonly MerchbillItem[], append = false) {
      const result: MerchbillItem[] = []
      if (append) {
        for (const item of this.merchbillList) addTo(result, item, 'end')
        for (const item of list) addTo(result, item, 'start')
      } else {
        for (const item of [...list, ...this.merchbillList.filter((kept) => kept.link === true)]) {
          if (!result.some((kept) => kept.originGoodsId === item.originGoodsId)) result.push(item)
        }
      }
      this.merchbillList = result
    },
    setMerchbillListById(list: MerchbillItem[]) {
      this.merchbillList = list
    },
    clearMerchbill() {
      this.merchbillList = []
    },
    deleteMerchbill(index: number) {
      this.merchbillList = this.merchbillList.filter((_, at) => at !== index)
    },
    sortUp(index: number) {
      this.sortDown(index - 1)
    },
    sortDown(index: number) {
      const item = this.merchbillList[index]
      const below = this.merchbillList[index + 1]
      if (item && below) this.merchbillList.splice(index, 2, below, item)
    },
  },
})
