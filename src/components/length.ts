import { rpx } from '@/router'

/** A length as a component is given it: digits alone count in `unit`, "24rpx" is the design's unit, other texts are CSS. */
export function cssLength(value: string | number, unit: 'px' | 'rpx' = 'px'): string {
  const text = String(value).trim()
  const length = /^-?\d+(\.\d+)?$/.test(text) ? text + unit : text
  return length.replace(/(-?\d*\.?\d+)rpx\b/gi, (_, size) => rpx(Number(size)))
}
