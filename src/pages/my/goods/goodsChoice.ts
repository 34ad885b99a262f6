import type { GoodsItem } from '@/base/goodsItem'

/** The ids of the chosen goods in the order in which they go into the list: whatever is chosen next goes first. */
export type Choice = readonly string[]

const idsOf = (goods: readonly GoodsItem[]) => goods.flatMap(({ originGoodsId }) => originGoodsId || [])

export const changed = (choice: Choice, id: string): Choice =>
  choice.includes(id) ? choice.filter((other) => other !== id) : [id, ...choice]

export function areAllChosen(choice: Choice, loaded: readonly GoodsItem[]): boolean {
  const ids = idsOf(loaded)
  return ids.length > 0 && ids.every((id) => choice.includes(id))
}

/** Chooses all that are loaded, or takes them back where all were. Others stay as they are. */
export function withAll(choice: Choice, loaded: readonly GoodsItem[]): Choice {
  const ids = idsOf(loaded)
  return areAllChosen(choice, loaded) ? choice.filter((id) => !ids.includes(id)) : [...choice, ...ids.filter((id) => !choice.includes(id))]
}

/** What a search has taken out of sight isn't among them. */
export const chosenGoods = <Goods extends GoodsItem>(choice: Choice, loaded: readonly Goods[]): Goods[] =>
  choice.flatMap((id) => loaded.find(({ originGoodsId }) => originGoodsId === id) ?? [])
