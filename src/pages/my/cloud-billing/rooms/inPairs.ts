const cache = new WeakMap<object, object[]>()

/** Splits rows into pairs, for a list with two columns. Returns the same array for an unchanged pair, so that it isn't rendered again. */
export function inPairs<Row extends object>(rows: readonly Row[]): Row[][] {
  const pairs: Row[][] = []
  for (let index = 0; index < rows.length; index += 2) {
    const [first, second] = [rows[index]!, rows[index + 1]]
    const cached = cache.get(first) as Row[] | undefined
    const pair = cached && cached[1] === second ? cached : second ? [first, second] : [first]
    cache.set(first, pair)
    pairs.push(pair)
  }
  return pairs
}
