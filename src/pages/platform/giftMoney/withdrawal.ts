import type { Yuan } from '@/base/goodsItem'
import { toDecimal } from '@/base/numbers'
import { parsePrice } from './campaignForm'

/** Returns why the amount can't be withdrawn, or `undefined` if it can. */
export function giftWithdrawProblem(amount: string, withdrawable: Yuan | undefined): string | undefined {
  const yuan = parsePrice(amount)
  if (yuan <= 0) return '请输入提现金额'
  if (!toDecimal(withdrawable)?.gte(yuan)) return '提现金额不能超过支付宝可提现金额'
}
