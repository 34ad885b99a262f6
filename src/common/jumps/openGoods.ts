import type { GoodsItem } from '@/base/goodsItem'
import { CUSTOM, trackHomeElement } from '@/common/tracking'
import { nav } from '@/router'
import type { QueryInput } from '@/router/types'
import { useGoodsStore } from '@/store/modules/goods'

/** A list calls this right before it opens the detail page, which then shows the item while its own request runs. */
export const parkGoodsInfoTemp = (item: GoodsItem): void => useGoodsStore().setGoodsInfoTemp(item)

/**
 * Opens the goods item of a list. The query is added to the one that the detail page always gets; `pos` tells the operators which
 * list of the home page it was.
 */
export function openGoods(item: GoodsItem, query: QueryInput = {}, pos = 'home-list'): void {
  const { originGoodsId: id, allianceType: platform } = item
  if (nav.topRoute() === 'pages/home/index') {
    trackHomeElement(CUSTOM, 'goods', item, { goodsId: id, platform, pos })
  }
  parkGoodsInfoTemp(item)
  void nav.push('/pages/goods/detail', { id, platform, ...query })
}
