import Big from 'big.js'

/** Returns undefined if the value is missing or isn't a number. */
export function toDecimal(value: unknown): Big | undefined {
  try {
    return new Big(typeof value === 'string' ? value.trim() : (value as number))
  } catch {
    return undefined
  }
}

/**
 * Returns "1.2万" for 12345 with one decimal. A count below `from` is returned as it was sent, a missing one as "0".
 */
export function countText(count: unknown, decimals: number, from = 10_000): string {
  const number = toDecimal(count)
  if (!number || number.lt(from)) return asSent(count)
  return `${number.div(10_000).round(decimals, Big.roundHalfUp).toFixed()}万`
}

/** Returns the value as text, as the gateway sent it, or "0" if it is missing. */
export function asSent(value: unknown): string {
  const text = Number.isNaN(value) ? '' : String(value ?? '')
  return text || '0'
}

/** Returns a figure of a record as text, or "--" while the record hasn't loaded. */
export const figureOf = (record: object | undefined, value: unknown): string => (record ? asSent(value) : '--')

/** Rounds half up and returns text such as "12.30". A value that isn't a number gives "0.00". */
export const moneyRounded = (yuan: unknown, decimals = 2): string =>
  (toDecimal(yuan) ?? new Big(0)).toFixed(decimals, Big.roundHalfUp)

/** Like `moneyRounded`, but drops further decimals, so that the app never shows more money than there is. */
export const moneyCut = (yuan: unknown, decimals = 2): string =>
  (toDecimal(yuan) ?? new Big(0)).toFixed(decimals, Big.roundDown)

/**
 * Converts the named fields to numbers, because the gateway may send codes as text. Fields that aren't
 * whole numbers stay unchanged.
 */
export function withNumbers<Fields extends object>(record: Fields, names: readonly (keyof Fields)[]): Fields {
  const texts = names.filter((name) => typeof record[name] === 'string' && /^-?\d+$/.test(record[name]))
  if (!texts.length) return record
  const numbers = Object.fromEntries(texts.map((name) => [name, Number(record[name])]))
  return { ...record, ...numbers }
}
