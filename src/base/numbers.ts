import Big from 'big.js'

/** Nothing where the value is no number: absent, an empty text, words. */
export function toDecimal(value: unknown): Big | undefined {
  try {
    return new Big(typeof value === 'string' ? value.trim() : (value as number))
  } catch {
    return undefined
  }
}

/** 12345 with one decimal is "1.2万"; below `from` the count stays as it was sent, an absent one is "0". */
export function countText(count: unknown, decimals: number, from = 10_000): string {
  const number = toDecimal(count)
  if (!number || number.lt(from)) return asSent(count)
  return `${number.div(10_000).round(decimals, Big.roundHalfUp).toFixed()}万`
}

/** The value unchanged; "0" where there is none. */
export const asSent = (value: unknown): string => (Number.isNaN(value) ? '0' : String(value ?? '') || '0')

/** A figure of a record that is still on its way, or never came, reads "--". */
export const figureOf = (record: object | undefined, value: unknown): string => (record ? asSent(value) : '--')

/** Halves go up: "12.30". What is no number is "0.00". */
export const moneyRounded = (yuan: unknown, decimals = 2): string => (toDecimal(yuan) ?? new Big(0)).toFixed(decimals, Big.roundHalfUp)

/** Further decimals are dropped, so that never more is promised than there is. */
export const moneyCut = (yuan: unknown, decimals = 2): string => (toDecimal(yuan) ?? new Big(0)).toFixed(decimals, Big.roundDown)

/** A record whose codes may come as text: these fields as numbers. What isn't there or is no number stays as it is. */
export function withNumbers<Fields extends object>(record: Fields, names: readonly (keyof Fields)[]): Fields {
  const texts = names.filter((name) => typeof record[name] === 'string' && /^-?\d+$/.test(record[name]))
  return texts.length ? { ...record, ...Object.fromEntries(texts.map((name) => [name, Number(record[name])])) } : record
}
