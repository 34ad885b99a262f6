import type { GoodsItem, GovSubsidy, Yuan } from '@/base/goodsItem'
import type { ClipboardResult } from '@/common/clipboard/clipboardCheck'

/** Returns undefined if the text isn't a recognition result. */
export function parseClipboardResult(data = ''): ClipboardResult | undefined {
  try {
    const result: unknown = JSON.parse(data)
    if (result && typeof result === 'object') return { ...result, link: String(Object(result).link ?? '') }
  } catch {}
}

/**
 * Returns the goods that the user can buy or share. The list is empty if none were recognised, or if
 * they earn no commission.
 */
export const recognisedGoods = ({ status, goodsList }: ClipboardResult): GoodsItem[] =>
  status === 'fail' || status === 'commissionfail' || !Array.isArray(goodsList) ? [] : goodsList

/** The amounts on the two buttons. They are empty for a comparison-price order, because it earns nothing. */
export function buttonAmounts({ isCompare, cashbackAmount, selfSave, couponAmount, allianceType }: GoodsItem): {
  share: string
  buy: string
} {
  if (isCompare) return { share: '', buy: '' }
  // For Vipshop goods, `couponAmount` is a discount ratio and not an amount.
  const coupon = allianceType === 'VIP' ? 0 : couponAmount
  const saved = [selfSave, coupon].find((amount?: Yuan) => Number(amount)) ?? 0
  return { share: `¥${cashbackAmount ?? 0}`, buy: `¥${saved}` }
}

export function subsidyBadgeText(subsidy: GovSubsidy | null | undefined): string {
  const rebate = subsidy?.maxRebate ?? subsidy?.minRebate
  return rebate === undefined || rebate === null ? '' : `国补最高${rebate}%`
}
