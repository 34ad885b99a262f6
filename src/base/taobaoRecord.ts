import Big from 'big.js'
import { toDecimal } from './numbers'

interface Promotion {
  promotionTitle?: string
  promotionDesc?: string
  promotionFee?: number | string
}

/** A goods record in Taobao's own format. Each list that receives such records converts them to its own goods items. */
export interface TaobaoRecord {
  itemId: string
  taoGoldCoin?: string
  itemBasicInfo?: {
    title?: string
    shortTitle?: string
    shopTitle?: string
    pictUrl?: string
    whiteImage?: string
    annualVol?: number | string
    volume?: number
    userType?: number
    categoryId?: number | string
  }
  pricePromotionInfo?: {
    reservePrice?: number | string
    zkFinalPrice?: number | string
    finalPromotionPrice?: number | string
    finalPromotionPathList?: Promotion[]
    morePromotionList?: Promotion[]
    promotionTagList?: { tagName?: string }[]
  }
  publishInfo?: {
    clickUrl?: string
    couponShareUrl?: string
    incomeInfo?: { commissionAmount?: number | string; subsidyAmount?: number | string; subsidyRate?: number | string }
  }
}

export function cashbackOf({ publishInfo }: TaobaoRecord): Big {
  const { commissionAmount, subsidyAmount } = publishInfo?.incomeInfo ?? {}
  return (toDecimal(commissionAmount) ?? new Big(0)).plus(toDecimal(subsidyAmount) ?? 0)
}
