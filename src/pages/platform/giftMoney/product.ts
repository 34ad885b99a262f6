import { type GoodsItem, salesText, type Yuan } from '@/base/goodsItem'
import { toDecimal } from '@/base/numbers'
import type { AllianceType } from '@/base/platforms'
import { storage } from '@/platform/storage'

/**
 * The product of a campaign, as the product library passes it to the campaign form. Its prices
 * are formatted for display.
 */
export interface GiftMoneyProduct {
  originGoodsId: string
  title: string
  image: string
  goodsUrl: string
  currentPrice: string
  originalPrice: string
  salesText: string
  commission: string
  commissionRate: Yuan
  allianceType: string
}

/** The storage key of the picked product. The stored value is an array with this product only. */
const pickedKey = 'gift_money_box_products'
export const pickedProduct = {
  get(): GiftMoneyProduct | undefined {
    const stored = storage.get(pickedKey)
    const product = Array.isArray(stored) ? stored[0] : undefined
    return product && typeof product === 'object' ? product : undefined
  },
  set: (product: GiftMoneyProduct): void => storage.set(pickedKey, [product]),
  clear: (): void => storage.remove(pickedKey),
}

/** Formats a price as "39" or "39.90". A text that isn't a number stays unchanged; an empty one becomes "--". */
export function formatProductPrice(price: unknown): string {
  const yuan = toDecimal(price)
  if (!yuan) return String(price ?? '').trim() || '--'
  return yuan.eq(yuan.round()) ? yuan.toFixed(0) : yuan.toFixed(2)
}

/** A product as platforms send it. Lists and pasted products use different names for some fields. */
export type OfferedGoods = Omit<GoodsItem, 'allianceType'> & {
  allianceType?: AllianceType
  goodsId?: string | number
  goodsName?: string
  goodsImg?: string
  couponPrice?: Yuan
  /** The link to a pasted product of Vipshop, which replaces `goodsUrl`. */
  adCode?: string
  commission?: Yuan
  commissionRate?: Yuan
  cashbackRatio?: Yuan
  commissionRatio?: Yuan
}

const text = (value: unknown): string => String(value ?? '')
const isNumeric = (value: unknown): boolean => toDecimal(value) !== undefined

function toProduct(
  goods: OfferedGoods,
  fields: Pick<GiftMoneyProduct, 'originGoodsId' | 'title' | 'image' | 'goodsUrl'>,
  price: unknown,
) {
  const original = toDecimal(goods.originalPrice)?.eq(0) ? undefined : goods.originalPrice
  const { salesVolume } = goods
  return {
    ...fields,
    currentPrice: formatProductPrice(price),
    originalPrice: formatProductPrice(original || price),
    salesText: isNumeric(salesVolume) ? salesText(salesVolume, 2) : text(salesVolume),
    commission: text(goods.cashbackAmount) || text(goods.commission),
    commissionRate: goods.commissionRate ?? goods.cashbackRatio ?? goods.commissionRatio ?? '',
    allianceType: text(goods.allianceType),
  }
}

export const mapGoodsListRow = (row: OfferedGoods): GiftMoneyProduct =>
  toProduct(
    row,
    {
      originGoodsId: text(row.goodsId),
      title: text(row.goodsName),
      image: text(row.goodsImg),
      goodsUrl: text(row.goodsUrl),
    },
    row.couponPrice,
  )

export const mapRecognisedGoods = (item: OfferedGoods): GiftMoneyProduct =>
  toProduct(
    item,
    {
      originGoodsId: text(item.originGoodsId),
      title: text(item.title),
      image: text(item.image),
      goodsUrl: text(item.allianceType === 'VIP' ? item.adCode : item.goodsUrl),
    },
    item.currentPrice,
  )
