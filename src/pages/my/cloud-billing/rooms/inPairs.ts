const kept = new WeakMap<object, object[]>()

/** The rows of a list in two columns. A pair that stays the same is the same record, so that it isn't drawn anew. */
export function inPairs<Row extends object>(rows: readonly Row[]): Row[][] {
  const pairs: Row[][] = []
  for (let place = 0; place < rows.length; place += 2) {
    const [first, second] = [rows[place]!, rows[place + 1]]
    const known = kept.get(first) as Row[] | undefined
    const pair = known && known[1] === second ? known : second ? [first, second] : [first]
    kept.set(first, pair)
    pairs.push(pair)
  }
  return pairs
}
