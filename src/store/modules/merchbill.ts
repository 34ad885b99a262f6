import { defineStore } from 'pinia'
import type { GoodsItem } from '@/base/goodsItem'

export interface MerchbillItem extends GoodsItem {
  /** Came in through a link. */
  link?: boolean
}

/** Adds an item at the end or the start. An item that is there already is replaced only where it came through a link and the new one didn't. */
function place(item: MerchbillItem, list: MerchbillItem[], where: 'push' | 'unshift'): void {
  const at = list.findIndex((kept) => kept.originGoodsId === item.originGoodsId)
  if (at < 0) list[where](item)
  else if (list[at]?.link && !item.link) list[at] = item
}

/** Favourites chosen on the import page outside of a share list. The editor of share lists takes its goods from the store `shareList`. */
export const useMerchbillStore = defineStore('merchbill', {
  isUsersOwn: true,
  state: () => ({ merchbillList: [] as MerchbillItem[] }),
  actions: {
    /** Puts new items in front of the present ones, or replaces all but those that came through a link. */
    setMerchbillList(list: readonly MerchbillItem[], append = false) {
      const result: MerchbillItem[] = []
      if (append) {
        for (const item of this.merchbillList) place(item, result, 'push')
        for (const item of list) place(item, result, 'unshift')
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
