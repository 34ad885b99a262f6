import { rpx } from '@/router'

/** A length as a component is given it: digits alone count in `unit`, "24rpx" is the design's unit, other texts are CSS. */
export function cssLength(value: string | number, unit: 'px' | 'rpx' = 'px'): string {
  const text = String(value).trim()
  const length = /^-?\d+(\.\d+)?$/.test(text) ? text + unit : text
  return length.replace(/(-?\d*\.?\d+)rpx\b/gi, (_, size) => rpx(Number(size)))
}

/** For a bound `font-size` of an amount that has `room`, both in rpx: smaller than `size` where a long one, in the phone's large text, needs it. */
export const amountSize = (amount: string, size: number, room: number): string =>
  rpx(Math.min(size, Math.floor(room / (0.75 * amount.length))))
