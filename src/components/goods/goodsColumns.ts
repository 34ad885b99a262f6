import { toRaw } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'

/** A card of the two-column list; its place and height are known before it is drawn, in rpx. */
export interface PlacedGoods<Item = GoodsItem> {
  key: string
  item: Item
  top: number
  height: number
}

export interface GoodsColumn<Item = GoodsItem> {
  cards: PlacedGoods<Item>[]
  height: number
}

/**
 * The badges stand in lines of two. Where the phone enlarges its texts, the title, the price and each line of badges grow with
 * them, and two badges no longer fit side by side.
 */
export function cardHeight(item: GoodsItem, textScale = 1): number {
  const { cashbackAmount, couponAmount, officialDiscountDesc, subsidyDesc, taoGoldCoin, limitedTimeSubsidyDesc } = item
  const badges = [
    Number(cashbackAmount) > 0,
    Number(couponAmount) > 0,
    officialDiscountDesc,
    subsidyDesc,
    taoGoldCoin,
    limitedTimeSubsidyDesc,
  ]
  const lines = Math.ceil(badges.filter(Boolean).length / (textScale > 1.1 ? 1 : 2))
  return 560 + 44 * lines + (textScale - 1) * (128 + 32 * lines)
}

/** Each item goes to the shorter column, to the left one when both are equal. */
export function goodsColumns<Item extends object>(
  list: readonly Item[] | null | undefined,
  heightOf: (item: Item) => number,
): [left: GoodsColumn<Item>, right: GoodsColumn<Item>] {
  const left: GoodsColumn<Item> = { cards: [], height: 0 }
  const right: GoodsColumn<Item> = { cards: [], height: 0 }
  const keys = new Set<string>()
  for (const listed of list ?? []) {
    // A list of thousands would make Vue watch each field of each item.
    const item = toRaw(listed)
    const column = left.height <= right.height ? left : right
    const height = heightOf(item)
    const { originGoodsId: id } = item as GoodsItem
    // Pages of a feed may bring the same goods twice.
    const key = id && !keys.has(id) ? id : `${column === left ? 'left' : 'right'}-${column.cards.length}`
    keys.add(key)
    column.cards.push({ key, item, top: column.height, height })
    column.height += height
  }
  return [left, right]
}
