import { toDecimal } from '@/base/numbers'

/** Returns why a text can't be the price of a price alert, or undefined if it can. */
export function targetPriceProblem(text: string): string | undefined {
  if (!text) return '请输入推荐价'
  if (!/^[+-]?(\d+|\d{1,3}(,\d{3})+)(\.\d+)?$/.test(text)) return '请输入正确的数字'
  if (toDecimal(text)?.lt(0)) return '推荐价不能小于0'
}
