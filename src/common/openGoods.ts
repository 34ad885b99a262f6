import type { GoodsItem } from '@/base/goodsItem'
import { nav } from '@/router'
import type { QueryInput } from '@/router/types'
import { parkGoodsInfoTemp } from './parkGoodsInfoTemp'
import { CUSTOM, trackHomeElement } from './tracking'

/** Opens the goods item of a list. The query is added to the one that the detail page always gets. */
export function openGoods(item: GoodsItem, query: QueryInput = {}): void {
  const { originGoodsId: id, allianceType: platform } = item
  if (nav.topRoute() === 'pages/home/index') {
    trackHomeElement(CUSTOM, 'goods', item, { goodsId: id, platform, pos: 'home-list' })
  }
  parkGoodsInfoTemp(item)
  void nav.push('/pages/goods/detail', { id, platform, ...query })
}
