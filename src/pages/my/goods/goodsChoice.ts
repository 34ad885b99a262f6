import type { GoodsItem } from '@/base/goodsItem'

/** The IDs of the chosen goods, in the order in which they are added to the list: the one chosen last comes first. */
export type Choice = readonly string[]

const idsOf = (goods: readonly GoodsItem[]) => goods.flatMap(({ originGoodsId }) => originGoodsId || [])

export const toggleGoods = (choice: Choice, id: string): Choice =>
  choice.includes(id) ? choice.filter((other) => other !== id) : [id, ...choice]

export function areAllChosen(choice: Choice, loaded: readonly GoodsItem[]): boolean {
  const ids = idsOf(loaded)
  return ids.length > 0 && ids.every((id) => choice.includes(id))
}

/**
 * Chooses all loaded goods or, if all of them were chosen already, none of them. Goods that aren't
 * loaded keep their state.
 */
export function toggleAllGoods(choice: Choice, loaded: readonly GoodsItem[]): Choice {
  const ids = idsOf(loaded)
  return areAllChosen(choice, loaded)
    ? choice.filter((id) => !ids.includes(id))
    : [...choice, ...ids.filter((id) => !choice.includes(id))]
}

/** Returns the chosen goods that are loaded, so none that a search has filtered out. */
export const chosenGoods = <Goods extends GoodsItem>(choice: Choice, loaded: readonly Goods[]): Goods[] =>
  choice.flatMap((id) => loaded.find(({ originGoodsId }) => originGoodsId === id) ?? [])
