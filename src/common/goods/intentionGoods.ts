import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { query } from '@/common/service/client'

/**
 * A goods item that the user has shown interest in. The items come from several sources, each with its own field names.
 */
interface IntentionEntry {
  itemId?: number | string
  goodsInfo?: Partial<Record<'originGoodsId' | 'productId', number | string>> &
    Partial<Record<'finalPromotionPrice' | 'price' | 'zkFinalPrice', Yuan>> &
    Partial<Record<'volume' | 'annualVol', number | string>> &
    Partial<Record<'mainImage' | 'pictUrl' | 'shopTitle', string>> &
    Omit<GoodsItem, 'originGoodsId'>
}
type Entries = readonly (IntentionEntry | null)[]

const getItems = () =>
  query<Entries | { items?: Entries; resultList?: Entries } | null>('/api/selfpurchaseIntention/getItems', {})

export function toItemList(data: unknown): IntentionEntry[] {
  const { items, resultList } = Object(data)
  const list = [data, items, resultList].find(Array.isArray) ?? []
  return list.filter(Boolean)
}

export const mapIntentionItems = (entries: readonly IntentionEntry[]): GoodsItem[] =>
  entries.flatMap(({ itemId, goodsInfo: goods }) => {
    if (!goods) return []
    return {
      allianceType: goods.allianceType || 'TAOBAO',
      originGoodsId: String((goods.originGoodsId ?? goods.productId) || (itemId ?? '')),
      isCompare: Boolean(goods.isCompare),
      category: goods.category ?? '',
      title: goods.title || goods.shortTitle || '',
      image: goods.image || goods.mainImage || goods.pictUrl || goods.imageUrls?.[0] || '',
      currentPrice: goods.currentPrice ?? goods.finalPromotionPrice ?? goods.price ?? 0,
      originalPrice: goods.originalPrice ?? goods.zkFinalPrice ?? 0,
      couponAmount: Number(goods.couponAmount) || 0,
      cashbackAmount: Number(goods.cashbackAmount ?? goods.shareEarnings ?? goods.commissionAmount) || 0,
      salesVolume: goods.salesVolume ?? goods.volume ?? goods.annualVol ?? 0,
      storeName: goods.storeName || goods.shopTitle || '',
      officialDiscountDesc: goods.officialDiscountDesc || '',
      subsidyDesc: goods.subsidyDesc || '',
      taoGoldCoin: goods.taoGoldCoin || goods.taoBaoCoinsDesc || '',
      limitedTimeSubsidyDesc: goods.limitedTimeSubsidyDesc || '',
    }
  })

export const fetchIntentionGoods = async (): Promise<GoodsItem[]> =>
  mapIntentionItems(toItemList((await getItems()).data))
