const cache = new WeakMap<object, object[]>()

/**
 * Splits rows into pairs, for a list with two columns. Returns the same array for an unchanged pair, so that
 * it isn't rendered again.
 */
export function inPairs<Row extends object>(rows: readonly Row[]): Row[][] {
  const pairs: Row[][] = []
  for (let index = 0; index < rows.length; index += 2) {
    const pair = rows.slice(index, index + 2)
    const first = pair[0]!
    const cached = cache.get(first) as Row[] | undefined
    if (cached && cached[1] === pair[1]) {
      pairs.push(cached)
    } else {
      cache.set(first, pair)
      pairs.push(pair)
    }
  }
  return pairs
}
