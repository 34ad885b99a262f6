import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { isFilled } from '@/base/isFilled'
import type { TaobaoRecord } from '@/base/taobaoRecord'
import { mapExpandZoneGoods } from '../taobao/expandZone'

/** Goods as the requests for JD return them. */
interface JdRecord {
  itemId: string
  title?: string
  pictUrl?: string
  purchasePrice?: Yuan
  finalPromotionPrice?: Yuan
  zkFinalPrice?: Yuan
  shopTitle?: string
  volume?: number | string
  couponAmount?: Yuan
  shareEarnings?: Yuan
  clickUrl?: string
  couponLink?: string
}
export type MaterialGoodsRecord = TaobaoRecord | JdRecord

/** JD's collections have their own requests and record format. All other platforms use those of Taobao. */
export const isJd = (allianceType: string): boolean => allianceType === 'JD'

/** Returns the first value that isn't empty, which may be 0. Also returns 0 if all values are empty. */
const firstNonEmpty = (...values: (Yuan | null | undefined)[]): Yuan => values.find(isFilled) ?? 0

function mapJdGoods({
  itemId,
  pictUrl,
  purchasePrice,
  finalPromotionPrice,
  zkFinalPrice,
  ...record
}: JdRecord): GoodsItem {
  return {
    allianceType: 'JD',
    isExpandZone: false,
    originGoodsId: itemId,
    title: record.title,
    image: pictUrl,
    currentPrice: firstNonEmpty(purchasePrice, finalPromotionPrice, zkFinalPrice),
    originalPrice: firstNonEmpty(zkFinalPrice, finalPromotionPrice),
    storeName: record.shopTitle,
    salesVolume: record.volume,
    couponAmount: record.couponAmount || 0,
    cashbackAmount: record.shareEarnings || 0,
    goodsUrl: record.clickUrl || '',
    couponLink: record.couponLink || '',
  }
}

export function mapMaterialGoods(record: MaterialGoodsRecord, allianceType: string): GoodsItem {
  if (isJd(allianceType)) return mapJdGoods(record as JdRecord)
  const taobao = record as TaobaoRecord
  const goods = mapExpandZoneGoods(taobao)
  const rate = Number(taobao.publishInfo?.incomeInfo?.subsidyRate)
  return {
    ...goods,
    isExpandZone: rate > 0 && Number.isFinite(rate),
    taoGoldCoin: taobao.taoGoldCoin || goods.taoGoldCoin,
  }
}

/**
 * Returns what the gateway needs to create the user's own link. For JD this is the URL of the goods, followed
 * by that of their coupon.
 */
export function materialGoodsConversionParam({
  allianceType = 'TAOBAO',
  originGoodsId = '',
  goodsUrl,
  couponAmount,
  couponLink,
}: GoodsItem): string {
  if (!isJd(allianceType)) return originGoodsId
  return [goodsUrl, Number(couponAmount) !== 0 && couponLink].filter(Boolean).join('-')
}
