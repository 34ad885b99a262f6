/** Repeatable random values: the same seed always gives the same values, whatever else the sample contains. */
export const chance = (seed: string) => {
  let state = 2166136261
  for (let n = 0; n < seed.length; n++) state = Math.imul(state ^ seed.charCodeAt(n), 16777619)
  /** A number from 0 up to, but not including, 1. */
  const next = (): number => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296
  }
  const whole = (from: number, to: number) => from + Math.floor(next() * (to - from + 1))
  return {
    next,
    whole,
    /** True in the given number of cases out of a hundred. */
    in100: (cases: number) => next() * 100 < cases,
    pick: <T>(list: readonly T[]): T => list[Math.floor(next() * list.length)]!,
    digits: (count: number) => whole(1, 9) + Array.from({ length: count - 1 }, () => whole(0, 9)).join(''),
  }
}
