import type { GoodsItem } from '@/base/goodsItem'
import { isFilled } from '@/base/isFilled'
import { toDecimal } from '@/base/numbers'
import type { DouyinRawItem } from '@/common/service/douyin'

/**
 * Returns the parameters for requesting similar goods from Douyin: the product's id, or else a text that names it.
 * Undefined if there is neither. Use them in
 * `asArray((await fetchDouYinSameStyle(params)).data).map(mapDouYinRecommendItem)`.
 */
export function buildDouYinRecommendParams({
  productId,
  content,
  link,
}: {
  productId?: number | string | null
  content?: string
  link?: string
}): { productId: number | string } | { content: string } | undefined {
  if (isFilled(productId)) {
    // Douyin's ids have up to 19 digits. As a number, such an id is rounded to the id of another product.
    const number = Number(productId)
    return { productId: Number.isSafeInteger(number) && String(number) === productId ? number : productId }
  }
  const text = content || link
  return text ? { content: text } : undefined
}

export const asArray = <Item>(value: Item[] | null | undefined): Item[] => (Array.isArray(value) ? value : [])

export const mapDouYinRecommendItem = (raw: DouyinRawItem): GoodsItem & { productOpenId?: string } => ({
  allianceType: 'DOUYIN',
  originGoodsId: raw.product_open_id,
  productOpenId: raw.product_open_id,
  title: raw.product_title,
  image: raw.item_pic,
  currentPrice: raw.end_price || raw.price,
  originalPrice: raw.price,
  storeName: raw.shop_name,
  salesVolume: raw.sales,
  cashbackAmount: toDecimal(raw.dymoney)?.toNumber() ?? 0,
})
