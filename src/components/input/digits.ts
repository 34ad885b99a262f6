/** What a field for digits keeps of a typed or pasted text. A mobile comes with its country code from some address books. */
export function digitsOf(text: string, { most = Number.POSITIVE_INFINITY, mobile = false } = {}): string {
  const digits = text.replace(/\D/g, '')
  return (mobile ? digits.replace(/^(00)?86(?=1)/, '') : digits).slice(0, most)
}

/** What a field for an amount keeps: digits, one point, two decimals. */
export function amountOf(text: string, most = 10): string {
  const [whole, ...decimals] = text.replace(/[^\d.]/g, '').split('.')
  const amount = decimals.length ? `${whole || '0'}.${decimals.join('').slice(0, 2)}` : whole!
  return amount.slice(0, most)
}
