/**
 * Normalises a pasted number, such as a card number: removes blanks, converts full-width digits,
 * and capitalises letters.
 */
export const compactNumber = (text: string): string => text.normalize('NFKC').replace(/\s/g, '').toUpperCase()

/**
 * Returns the digits of a typed or pasted text. With `mobile`, it removes the country code, which some address books
 * include. With `count`, it removes leading zeros.
 */
export function digitsOf(
  text: string,
  { limit = Number.POSITIVE_INFINITY, mobile = false, count = false } = {},
): string {
  let digits = text.normalize('NFKC').replace(/\D/g, '')
  if (mobile) digits = digits.replace(/^(00)?86(?=1)/, '')
  if (count) digits = digits.replace(/^0+(?=\d)/, '')
  return digits.slice(0, limit)
}

/**
 * Replaces other decimal separators with a point: a Chinese keyboard types "。", the decimal keypad of other regions a
 * comma. Commas that separate thousands, as in "1,280", stay.
 */
export const withPoint = (text: string): string => text.normalize('NFKC').replace(/。|,(?!\d{3})/g, '.')

/** Returns the amount in a typed or pasted text: digits without leading zeros, at most one point and two decimals. */
export function amountOf(text: string, limit = 10): string {
  const [typed = '', ...decimals] = withPoint(text)
    .replace(/[^\d.]/g, '')
    .split('.')
  const whole = typed.replace(/^0+(?=\d)/, '')
  const amount = decimals.length ? `${whole || '0'}.${decimals.join('').slice(0, 2)}` : whole
  return amount.slice(0, limit)
}
