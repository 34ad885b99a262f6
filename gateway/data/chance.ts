/** Repeatable chance: the same seed always gives the same numbers, whatever else the sample holds. */
export const chance = (seed: string) => {
  let state = 2166136261
  for (let n = 0; n < seed.length; n++) state = Math.imul(state ^ seed.charCodeAt(n), 16777619)
  /** From 0 up to 1. */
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
    /** True in so many of a hundred cases. */
    in100: (cases: number) => next() * 100 < cases,
    pick: <T>(list: readonly T[]): T => list[Math.floor(next() * list.length)]!,
    digits: (count: number) => whole(1, 9) + Array.from({ length: count - 1 }, () => whole(0, 9)).join(''),
  }
}
