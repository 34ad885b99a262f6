import dayjs from 'dayjs'
import type { GoodsItem, GovSubsidy, Yuan } from '@/base/goodsItem'
import { isFilled } from '@/base/isFilled'
import { asSent, toDecimal } from '@/base/numbers'

/** Returns the price to show. Goods that were opened from a share list keep the price from that list. */
export function displayedPrice({ currentPrice }: GoodsItem, goodsFromList: GoodsItem, from?: string): Yuan | undefined {
  const { realPrice } = goodsFromList
  return from === 'shareList' && isFilled(realPrice) ? realPrice : currentPrice
}

/** Returns a text such as "最高15% 优惠50元". */
export function subsidyText({ maxRebate, minRebate, maxDiscount, minDiscount }: GovSubsidy): string {
  const rebate = maxRebate ?? minRebate
  const discount = toDecimal(maxDiscount ?? minDiscount)
  return [rebate != null && `最高${rebate}%`, discount && !discount.eq(0) && `优惠${discount.toFixed()}元`]
    .filter(Boolean)
    .join(' ')
}

const nextLevels: Readonly<Record<number, string | undefined>> = { 1: 'V2', 2: 'V3' }
/** Says what the user would earn on the next member level, or what they earn on the highest one. */
export function upgradeText(levelId: number | undefined, earnings: Yuan | undefined): string {
  const amount = `可得佣金约¥${asSent(earnings)}`
  if (Number(levelId) === 3) return `当前为V3，${amount}`
  return `现在升级${nextLevels[levelId ?? 0] ?? ''}，最高${amount}`
}

/** Returns a text such as "06月18日前使用", or an empty one without a valid time. */
export function couponEndText(end: GoodsItem['couponEndTime']): string {
  const day = dayjs(Number(end) || end)
  return end && day.isValid() ? `${day.format('MM月DD日')}前使用` : ''
}

export const promotionsOf = (goods: GoodsItem): string[] =>
  [goods.officialDiscountDesc, goods.subsidyDesc, goods.taoGoldCoin, goods.limitedTimeSubsidyDesc].filter(
    (text) => !!text,
  ) as string[]

/** What the user saves by buying. Undefined if they have compared prices, because the order then earns them nothing. */
export const ownSaving = ({ selfSave, couponAmount }: GoodsItem, isCompare: boolean): Yuan | undefined =>
  isCompare ? undefined : selfSave || couponAmount || undefined
