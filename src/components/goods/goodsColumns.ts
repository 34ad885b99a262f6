import { toRaw } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'

/** A card in the two-column list. Its position and height, in rpx, are known before it is rendered. */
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
 * Calculates the height of a card in rpx. Badges are in lines of two. If the phone enlarges texts, the title, the price
 * and each line of badges grow, and two badges no longer fit side by side.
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

/** Adds each item to the shorter column, or to the left one if both are equal. */
export function goodsColumns<Item extends object>(
  list: readonly Item[] | null | undefined,
  heightOf: (item: Item) => number,
): [left: GoodsColumn<Item>, right: GoodsColumn<Item>] {
  const left: GoodsColumn<Item> = { cards: [], height: 0 }
  const right: GoodsColumn<Item> = { cards: [], height: 0 }
  const keys = new Set<string>()
  for (const listed of list ?? []) {
    // Otherwise, Vue would track every field of every item, which is slow in a list of thousands.
    const item = toRaw(listed)
    const column = left.height <= right.height ? left : right
    const height = heightOf(item)
    const { originGoodsId: id } = item as GoodsItem
    // Different pages of a feed may contain the same goods.
    const key = id && !keys.has(id) ? id : `${column === left ? 'left' : 'right'}-${column.cards.length}`
    keys.add(key)
    column.cards.push({ key, item, top: column.height, height })
    column.height += height
  }
  return [left, right]
}
