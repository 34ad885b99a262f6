import Big from 'big.js'
import type { GoodsItem } from '@/base/goodsItem'
import { toDecimal } from '@/base/numbers'
import type { TaobaoGuessItem } from './homeRequests'

const withScheme = (address = ''): string => (address.startsWith('//') ? `https:${address}` : address)
const numberOf = (value: unknown): number => Number(value) || 0
/** "满99减10" takes off 10. */
const takenOff = (text = ''): number => numberOf(text.match(/减\s*(\d+(?:\.\d+)?)/)?.[1])

/** Taobao's own record of goods that a user may like. */
export function mapTaobaoGuessItem({
  itemId,
  taoGoldCoin,
  itemBasicInfo: goods = {},
  pricePromotionInfo: offers = {},
  publishInfo = {},
}: TaobaoGuessItem): GoodsItem {
  const promotions = [...(offers.finalPromotionPathList ?? []), ...(offers.morePromotionList ?? [])]
  const promotionWith = (word: string) =>
    promotions.find(({ promotionTitle, promotionDesc }) => promotionTitle?.includes(word) || promotionDesc?.includes(word))
  const coupon = promotionWith('商品券') ?? promotionWith('店铺券')
  const { commissionAmount, subsidyAmount } = publishInfo.incomeInfo ?? {}
  const cashback = (toDecimal(commissionAmount) ?? new Big(0)).plus(toDecimal(subsidyAmount) ?? 0)
  return {
    allianceType: 'TAOBAO',
    allianceTypeId: goods.userType ?? null,
    originGoodsId: itemId,
    title: goods.title || goods.shortTitle,
    storeName: goods.shopTitle,
    goodsUrl: withScheme(publishInfo.clickUrl || publishInfo.couponShareUrl),
    image: withScheme(goods.pictUrl || goods.whiteImage),
    originalPrice: numberOf(offers.zkFinalPrice),
    currentPrice: numberOf(offers.finalPromotionPrice || offers.zkFinalPrice),
    couponAmount: takenOff(coupon?.promotionDesc) || numberOf(coupon?.promotionFee),
    salesVolume: goods.annualVol || goods.volume || 0,
    cashbackAmount: cashback.round(2, Big.roundHalfUp).toNumber(),
    officialDiscountDesc: offers.promotionTagList?.find(({ tagName }) => tagName?.includes('官方立减'))?.tagName,
    limitedTimeSubsidyDesc: promotionWith('补贴')?.promotionDesc,
    taoGoldCoin,
    category: goods.categoryId,
  }
}
