import { rpx } from '@/router'

/**
 * Converts a component's length prop to CSS. Plain numbers are in `unit`, rpx are converted, and all
 * other texts are already CSS.
 */
export function cssLength(value: string | number, unit: 'px' | 'rpx' = 'px'): string {
  const text = String(value).trim()
  const length = /^-?\d+(\.\d+)?$/.test(text) ? text + unit : text
  return length.replace(/(-?\d*\.?\d+)rpx\b/gi, (_, size) => rpx(Number(size)))
}

/**
 * Returns the `font-size` for an amount: `size`, or less if the amount is too long for `room`. Both are in rpx. The
 * result leaves space for phones that enlarge texts.
 */
export const fittingFontSize = (amount: string, size: number, room: number): string =>
  rpx(Math.min(size, Math.floor(room / (0.75 * amount.length))))
