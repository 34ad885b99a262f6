import Big from 'big.js'
import type { GoodsItem } from '@/base/goodsItem'
import { cashbackOf } from '@/base/taobaoRecord'
import type { TaobaoGuessItem } from './homeRequests'

const numberOf = (value: unknown): number => Number(value) || 0
/** Reads the discount from a text: 10 from "满99减10". */
const discountIn = (text?: string | null): number => numberOf(text?.match(/减\s*(\d+(?:\.\d+)?)/)?.[1])

/** Converts Taobao's record of a recommended item. */
export function mapTaobaoGuessItem(record: TaobaoGuessItem): GoodsItem {
  const { itemId, taoGoldCoin, itemBasicInfo, pricePromotionInfo, publishInfo } = record
  const goods = itemBasicInfo ?? {}
  const offers = pricePromotionInfo ?? {}
  const promotions = [...(offers.finalPromotionPathList ?? []), ...(offers.morePromotionList ?? [])]
  const promotionWith = (word: string) =>
    promotions.find(
      ({ promotionTitle, promotionDesc }) => promotionTitle?.includes(word) || promotionDesc?.includes(word),
    )
  const coupon = promotionWith('商品券') ?? promotionWith('店铺券')
  return {
    allianceType: 'TAOBAO',
    allianceTypeId: goods.userType ?? null,
    originGoodsId: itemId,
    title: goods.title || goods.shortTitle,
    storeName: goods.shopTitle,
    goodsUrl: publishInfo?.clickUrl || publishInfo?.couponShareUrl || '',
    image: goods.pictUrl || goods.whiteImage || '',
    originalPrice: numberOf(offers.zkFinalPrice),
    currentPrice: numberOf(offers.finalPromotionPrice || offers.zkFinalPrice),
    couponAmount: discountIn(coupon?.promotionDesc) || numberOf(coupon?.promotionFee),
    salesVolume: goods.annualVol || goods.volume || 0,
    cashbackAmount: cashbackOf(record).round(2, Big.roundHalfUp).toNumber(),
    officialDiscountDesc: offers.promotionTagList?.find(({ tagName }) => tagName?.includes('官方立减'))?.tagName,
    limitedTimeSubsidyDesc: promotionWith('补贴')?.promotionDesc,
    taoGoldCoin,
    category: goods.categoryId,
  }
}
