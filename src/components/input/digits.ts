/** Of a number that people copy from elsewhere, such as a card's: without blanks, with full-width digits as usual ones. */
export const compactNumber = (text: string): string => text.normalize('NFKC').replace(/\s/g, '').toUpperCase()

/** What a field for digits keeps of a typed or pasted text. A mobile comes with its country code from some address books. */
export function digitsOf(text: string, { most = Number.POSITIVE_INFINITY, mobile = false, count = false } = {}): string {
  const digits = text.normalize('NFKC').replace(/\D/g, '')
  const inFront = mobile ? /^(00)?86(?=1)/ : count ? /^0+(?=\d)/ : ''
  return digits.replace(inFront, '').slice(0, most)
}

/**
 * An amount with the point that its reader looks for: a Chinese keyboard types "。", the decimal keypad of other regions a comma. The
 * one of thousands, as in "1,280", stays.
 */
export const withPoint = (text: string): string => text.normalize('NFKC').replace(/。|,(?!\d{3})/g, '.')

/** What a field for an amount keeps: digits without zeros in front, one point, two decimals. */
export function amountOf(text: string, most = 10): string {
  const [typed = '', ...decimals] = withPoint(text)
    .replace(/[^\d.]/g, '')
    .split('.')
  const whole = typed.replace(/^0+(?=\d)/, '')
  const amount = decimals.length ? `${whole || '0'}.${decimals.join('').slice(0, 2)}` : whole
  return amount.slice(0, most)
}
