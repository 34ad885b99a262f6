/**
 * Returns a size for bound styles and for props of components. 750 is the width of the window. In
 * style sheets, write "24rpx".
 */
export const rpx = (size: number): string => `calc(${size} * var(--rpx))`
