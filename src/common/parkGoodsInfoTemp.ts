import type { GoodsItem } from '@/base/goodsItem'
import { useGoodsStore } from '@/store/modules/goods'

/** A list calls this right before it opens the detail page, which then shows the item while its own request runs. */
export const parkGoodsInfoTemp = (item: GoodsItem): void => useGoodsStore().setGoodsInfoTemp(item)
