import { toDecimal } from '@/base/numbers'

/** A price as far as it can be one: digits, one point and two digits after it. */
export function sanitizePriceInput(text: string | null | undefined): string {
  const [whole = '', ...rest] = (text ?? '').replace(/[^\d.]/g, '').split('.')
  const yuan = whole.replace(/^0+(?=\d)/, '')
  return rest.length ? `${yuan || 0}.${rest.join('').slice(0, 2)}` : yuan
}

/** Why the app can't watch for this price. Empty when it can. */
export function targetPriceFault(text: string): string {
  if (!text) return '请输入推荐价'
  if (!/^[+-]?(\d+|\d{1,3}(,\d{3})+)(\.\d+)?$/.test(text)) return '请输入正确的数字'
  return toDecimal(text)?.lt(0) ? '推荐价不能小于0' : ''
}
