/** The red, green and blue of a hex colour, each from 0 to 255. Undefined if it isn't one. */
export function channelsOf(color: string): number[] | undefined {
  // "#fa0" is short for "#ffaa00".
  const digits = color.replace('#', '').replace(/^([\da-f])([\da-f])([\da-f])$/i, '$1$1$2$2$3$3')
  if (!/^[\da-f]{6}$/i.test(digits)) return undefined
  return digits.match(/../g)!.map((pair) => Number.parseInt(pair, 16))
}

/**
 * Returns the colour as `rgba(…)`. An empty colour counts as white. A colour that is neither hex nor
 * `rgb(…)` is returned unchanged.
 */
export function colorWithOpacity(color: string, percent: number): string {
  const opacity = Math.min(Math.max(percent, 0), 100) / 100
  if (!color) return `rgba(255, 255, 255, ${opacity})`
  const channels = color.match(/^rgba?\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)/i)?.slice(1) ?? channelsOf(color)
  return channels ? `rgba(${channels.join(', ')}, ${opacity})` : color
}

/** Returns 0 to 255; white text is readable on anything below 170. Undefined if the colour isn't a hex colour. */
export function brightness(color: string): number | undefined {
  const channels = channelsOf(color)
  if (!channels) return undefined
  const [red = 0, green = 0, blue = 0] = channels
  return 0.3 * red + 0.59 * green + 0.11 * blue
}
