import type { Yuan } from '@/base/goodsItem'
import { toDecimal } from '@/base/numbers'
import { get } from '@/common/service/client'
import { parsePrice } from './campaignForm'

/** In percent. */
export const getFeeConfig = () => get<{ alipayFeeRate?: Yuan } | null>('/api/finConfig/getFeeConfig')

/** Yuan. */
export const leastRecharge = 1

/** A balance of one yuan or less pays nothing. */
export function isBalanceInsufficient(balance: Yuan | undefined, amount: string): boolean {
  const held = toDecimal(balance)
  if (!held || held.lte(1)) return true
  const yuan = parsePrice(amount)
  return yuan >= leastRecharge && held.lt(yuan)
}

/** "0.6%"; 1% where the gateway doesn't say. */
export function formatFeeRate(rate: unknown): string {
  const percent = toDecimal(rate)
  return percent?.gte(0) ? `${Number(percent.toFixed(2))}%` : '1%'
}

/** Why so much can't be recharged. That no amount stands there he sees himself: it needs no words. */
export function rechargeProblem(amount: string, hasAgreed: boolean): string | undefined {
  if (!parsePrice(amount)) return ''
  if (!hasAgreed) return '请先阅读并同意礼金服务协议'
  if (parsePrice(amount) < leastRecharge) return `充值金额不能小于${leastRecharge}元`
}
