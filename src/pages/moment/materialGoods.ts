import type { GoodsItem } from '@/base/goodsItem'
import { nav, toast } from '@/router'
import { pushOnce } from '@/router/pushOnce'
import { useShareListStore } from '@/store/modules/shareList'
import { useUserStore } from '@/store/modules/user'
import type { GoodsEntry, GoodsMaterialItem, MaterialGoods, MaterialItem } from './momentRequests'

/** An id can be a text that stands for none. */
export const hasGoods = ({ originGoodsId }: MaterialGoods): boolean => !['', '0', 'null'].includes(String(originGoodsId ?? ''))

/** The goods of a material as the rest of the app knows goods. */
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

/** These materials carry the goods in a record of their own, and some pictures that are mere decoration. */
export function liftGoodsDisclosureInfo(item: MaterialItem): MaterialItem {
  const { originGoodsId, allianceType, title, currentPrice, couponAmount, cashBackAmount, detailImage } = item.goodsDisclosureInfo ?? {}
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

/** The pictures that there are, for the album and for sharing. */
export const goodsPictures = ({ goodsList }: GoodsMaterialItem): string[] => (goodsList ?? []).flatMap(({ goodsUrl }) => goodsUrl || [])

/** Hands the goods of a material to the editor of share lists. */
export function addToShareList(item: MaterialItem | GoodsMaterialItem): void {
  if (!useUserStore().isLogin) return void pushOnce('/pages/login/index')
  const lists = useShareListStore()
  // The materials of a single goods item can come with an empty list.
  const goodsList = 'goodsList' in item ? item.goodsList : undefined
  if (goodsList?.length) lists.setPendingFromMomentBatch(goodsList, item.content || item.shareContent)
  else lists.setPendingFromMoment(item)
  if (lists.pendingGoods.length) return void nav.push('/pages/my/goods/index')
  lists.clearPending()
  toast('当前动态无可添加商品')
}
