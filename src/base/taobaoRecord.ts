import Big from 'big.js'
import { toDecimal } from './numbers'

interface Promotion {
  promotionTitle?: string
  promotionDesc?: string
  promotionFee?: number | string
}

/** Goods as Taobao itself tells of them. Each list that gets them makes its own goods items of them. */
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

/** Its addresses begin with "//". */
export const withScheme = (address?: string | null): string => (address?.startsWith('//') ? `https:${address}` : (address ?? ''))

export function cashbackOf({ publishInfo }: TaobaoRecord): Big {
  const { commissionAmount, subsidyAmount } = publishInfo?.incomeInfo ?? {}
  return (toDecimal(commissionAmount) ?? new Big(0)).plus(toDecimal(subsidyAmount) ?? 0)
}
