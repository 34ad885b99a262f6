import { type GoodsItem, salesText, type Yuan } from '@/base/goodsItem'
import { toDecimal } from '@/base/numbers'
import type { AllianceType } from '@/base/platforms'
import { storage } from '@/platform/storage'

/** The product that a campaign is for, as the library hands it to the form. Prices are texts to show. */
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

/** A list that holds the picked product alone. */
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

/** "39", "39.90"; what is no number stays as it was sent. */
export function formatProductPrice(price: unknown): string {
  const yuan = toDecimal(price)
  if (!yuan) return String(price ?? '').trim() || '--'
  return yuan.eq(yuan.round()) ? yuan.toFixed(0) : yuan.toFixed(2)
}

/** What platforms send of a product, in lists and of one that was pasted. */
export type OfferedGoods = Omit<GoodsItem, 'allianceType'> & {
  allianceType?: AllianceType
  goodsId?: string | number
  goodsName?: string
  goodsImg?: string
  couponPrice?: Yuan
  /** Vipshop's own link of a pasted product. */
  adCode?: string
  commission?: Yuan
  commissionRate?: Yuan
  cashbackRatio?: Yuan
  commissionRatio?: Yuan
}

const text = (value: unknown): string => String(value ?? '')
const isCount = (value: unknown): boolean => toDecimal(value) !== undefined

function toProduct(goods: OfferedGoods, fields: Pick<GiftMoneyProduct, 'originGoodsId' | 'title' | 'image' | 'goodsUrl'>, price: unknown) {
  const original = toDecimal(goods.originalPrice)?.eq(0) ? undefined : goods.originalPrice
  const { salesVolume } = goods
  return {
    ...fields,
    currentPrice: formatProductPrice(price),
    originalPrice: formatProductPrice(original || price),
    salesText: isCount(salesVolume) ? salesText(salesVolume, 2) : text(salesVolume),
    commission: text(goods.cashbackAmount) || text(goods.commission),
    commissionRate: goods.commissionRate ?? goods.cashbackRatio ?? goods.commissionRatio ?? '',
    allianceType: text(goods.allianceType),
  }
}

export const mapGoodsListRow = (row: OfferedGoods): GiftMoneyProduct =>
  toProduct(
    row,
    { originGoodsId: text(row.goodsId), title: text(row.goodsName), image: text(row.goodsImg), goodsUrl: text(row.goodsUrl) },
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
