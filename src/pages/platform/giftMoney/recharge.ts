import type { Yuan } from '@/base/goodsItem'
import { toDecimal } from '@/base/numbers'
import { get } from '@/common/service/client'
import { parsePrice } from './campaignForm'

/** `alipayFeeRate` is in percent. */
export const getFeeConfig = () => get<{ alipayFeeRate?: Yuan } | null>('/api/finConfig/getFeeConfig')

/** In yuan. */
export const minimumRecharge = 1

/** A balance of one yuan or less can't be used for payments at all. */
export function isBalanceInsufficient(balance: Yuan | undefined, amount: string): boolean {
  const held = toDecimal(balance)
  if (!held || held.lte(1)) return true
  const yuan = parsePrice(amount)
  return yuan >= minimumRecharge && held.lt(yuan)
}

/** Formats the rate, such as "0.6%". Returns "1%" if the gateway sends none. */
export function formatFeeRate(rate: unknown): string {
  const percent = toDecimal(rate)
  return percent?.gte(0) ? `${Number(percent.toFixed(2))}%` : '1%'
}

/**
 * Returns why the amount can't be recharged, or `undefined` if it can. The text is empty for a missing
 * amount, which needs no message.
 */
export function rechargeProblem(amount: string, hasAgreed: boolean): string | undefined {
  if (!parsePrice(amount)) return ''
  if (!hasAgreed) return '请先阅读并同意礼金服务协议'
  if (parsePrice(amount) < minimumRecharge) return `充值金额不能小于${minimumRecharge}元`
}
