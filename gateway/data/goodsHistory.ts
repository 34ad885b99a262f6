import type { Fields } from '../family'
import { remember } from '../state'
import { findGoods, type SampleGoods, searchGoods } from './goods'
import { ago } from './time'

/**
 * The goods that the user has collected or viewed, newest first. The keys are the goods' ids, and the values are the
 * records as the app sent them. A record's `id` is its own, not that of the goods.
 */
type GoodsHistory = Map<string, Fields>

const history = (goods: SampleGoods[], daysAgo: (place: number) => number): GoodsHistory =>
  new Map(
    goods.map((item, place) => [
      item.originGoodsId,
      { id: goods.length - place, ...sent(item), createTime: ago({ days: daysAgo(place) }) },
    ]),
  )
const sent = ({ originGoodsId, allianceType, title }: SampleGoods) => ({ originGoodsId, allianceType, title })

export const collected = () =>
  remember('collected', () =>
    history(searchGoods({ category: '宠物用品', sort: 'sales-down' }).slice(0, 14), (place) => place + 1),
  )
/** Contains no goods from today, some from this week, and some from last year. */
export const footprints = () =>
  remember('footprints', () =>
    history(
      searchGoods({ category: '家用电器', sort: 'sales-down' }).slice(0, 13),
      (place) => [1, 1, 1, 1, 3, 3, 3, 3, 3, 6, 6][place] ?? 400,
    ),
  )

export function putFirst(list: GoodsHistory, item: Fields): void {
  const id = Math.max(0, ...[...list.values()].map((record) => record.id)) + 1
  const others = [...list].filter(([goodsId]) => goodsId !== item.originGoodsId)
  list.clear()
  list.set(item.originGoodsId, { ...item, id, createTime: ago({}) })
  for (const [goodsId, record] of others) list.set(goodsId, record)
}

/** Returns the saved goods with their current data. Goods that the sample doesn't know stay as they were sent. */
export const savedGoods = (list: GoodsHistory, title = ''): Fields[] =>
  [...list.values()]
    .map((record) => ({ ...record, ...findGoods(record.originGoodsId), id: record.id }) as Fields)
    .filter((item) => item.title?.includes(title))
