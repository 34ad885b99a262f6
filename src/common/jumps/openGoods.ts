import type { GoodsItem } from '@/base/goodsItem'
import { CUSTOM, trackHomeElement } from '@/common/tracking'
import { nav } from '@/router'
import type { QueryInput } from '@/router/types'
import { useGoodsStore } from '@/store/modules/goods'

/**
 * Lists call this right before they open the detail page, which then shows this item until its
 * own request has finished.
 */
export const parkGoodsInfoTemp = (item: GoodsItem): void => useGoodsStore().setGoodsInfoTemp(item)

/**
 * Opens the detail page of a goods item. `query` is added to the query that the page always gets. `pos` is tracked, so
 * that operators see from which list of the home page the item was opened.
 */
export function openGoods(item: GoodsItem, query: QueryInput = {}, pos = 'home-list'): void {
  const { originGoodsId: id, allianceType: platform } = item
  if (nav.topRoute() === 'pages/home/index') {
    trackHomeElement(CUSTOM, 'goods', item, { goodsId: id, platform, pos })
  }
  parkGoodsInfoTemp(item)
  void nav.push('/pages/goods/detail', { id, platform, ...query })
}
