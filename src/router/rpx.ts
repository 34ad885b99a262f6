/** A size for a bound style or a component's size: 750 are the window's width. In style sheets write "24rpx". */
export const rpx = (size: number): string => `calc(${size} * var(--rpx))`
