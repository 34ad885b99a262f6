import type { GoodsItem, GovSubsidy, Yuan } from '@/base/goodsItem'
import type { ClipboardResult } from '@/common/clipboard/clipboardCheck'

/** Nothing for what is no recognition result. */
export function parseClipboardResult(data = ''): ClipboardResult | undefined {
  try {
    const result: unknown = JSON.parse(data)
    if (result && typeof result === 'object') return { ...result, link: String(Object(result).link ?? '') }
  } catch {}
}

/** The goods that the user can buy or share. Those that earn nothing don't count. */
export const recognisedGoods = ({ status, goodsList }: ClipboardResult): GoodsItem[] =>
  status === 'fail' || status === 'commissionfail' || !Array.isArray(goodsList) ? [] : goodsList

/** The amounts on the two buttons. A comparison-price order earns nothing. */
export function buttonAmounts({ isCompare, cashbackAmount, selfSave, couponAmount, allianceType }: GoodsItem): {
  share: string
  buy: string
} {
  if (isCompare) return { share: '', buy: '' }
  // VIP's coupon is a discount ratio, no amount.
  const coupon = allianceType === 'VIP' ? 0 : couponAmount
  const saved = [selfSave, coupon].find((amount?: Yuan) => Number(amount)) ?? 0
  return { share: `¥${cashbackAmount ?? 0}`, buy: `¥${saved}` }
}

export function subsidyText(subsidy: GovSubsidy | null | undefined): string {
  const rebate = subsidy?.maxRebate ?? subsidy?.minRebate
  return rebate === undefined || rebate === null ? '' : `国补最高${rebate}%`
}
