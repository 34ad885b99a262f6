import type { GoodsItem } from '@/base/goodsItem'
import { nav, toast } from '@/router'
import { useShareListStore } from '@/store/modules/shareList'
import { useUserStore } from '@/store/modules/user'
import type { GoodsEntry, GoodsMaterialItem, MaterialGoods, MaterialItem } from './momentRequests'

/** A missing id can also be the text "0" or "null". */
export const hasGoods = ({ originGoodsId }: MaterialGoods): boolean =>
  !['', '0', 'null'].includes(String(originGoodsId ?? ''))

/** Converts the goods of a material into the app's own record. */
export function goodsOf(item: GoodsEntry & Pick<MaterialItem, 'images'>): GoodsItem {
  return {
    originGoodsId: item.originGoodsId ?? undefined,
    allianceType: item.platformType || item.allianceType,
    title: item.title,
    shortTitle: item.shortTitle,
    image: item.goodsUrl || item.imageUrl || item.images?.[0],
    originalPrice: item.originalPrice,
    currentPrice: item.realPrice ?? item.currentPrice,
    couponAmount: item.couponAmount,
    cashbackAmount: item.cashBackAmount,
  }
}

/**
 * For materials that have their goods in a separate record: moves its fields to the material, and
 * removes decorative pictures.
 */
export function liftGoodsDisclosureInfo(item: MaterialItem): MaterialItem {
  const { originGoodsId, allianceType, title, currentPrice, couponAmount, cashBackAmount, detailImage } =
    item.goodsDisclosureInfo ?? {}
  return {
    ...item,
    images: (item.images ?? []).filter((url) => !url.endsWith('.svg')),
    originGoodsId,
    platformType: allianceType,
    title,
    realPrice: currentPrice,
    couponAmount,
    cashBackAmount,
    imageUrl: detailImage?.[0] ?? '',
  }
}

/** The pictures of the goods, for saving and sharing. Some goods have none. */
export const goodsPictures = ({ goodsList }: GoodsMaterialItem): string[] =>
  (goodsList ?? []).flatMap(({ goodsUrl }) => goodsUrl || [])

/** Opens the editor of share lists with the goods of a material. */
export function addToShareList(item: MaterialItem | GoodsMaterialItem): void {
  if (!useUserStore().isLogin) {
    void nav.pushOnce('/pages/login/index')
    return
  }
  const lists = useShareListStore()
  // A material with a single goods item can have an empty list.
  const goodsList = 'goodsList' in item ? item.goodsList : undefined
  if (goodsList?.length) lists.setPendingFromMomentBatch(goodsList, item.content || item.shareContent)
  else lists.setPendingFromMoment(item)
  if (lists.pendingGoods.length) void nav.push('/pages/my/goods/index')
  else {
    lists.clearPending()
    toast('当前动态无可添加商品')
  }
}
