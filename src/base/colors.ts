/** Of a "#" colour, each from 0 to 255. */
function channelsOf(color: string): number[] | undefined {
  const digits = color.replace('#', '').replace(/^([\da-f])([\da-f])([\da-f])$/i, '$1$1$2$2$3$3')
  return /^[\da-f]{6}$/i.test(digits) ? digits.match(/../g)!.map((pair) => Number.parseInt(pair, 16)) : undefined
}

/** An empty colour is white. What is neither hex nor rgb stays as it is. */
export function colorWithOpacity(color: string, percent: number): string {
  const opacity = Math.min(Math.max(percent, 0), 100) / 100
  const channels = color.match(/^rgba?\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)/i)?.slice(1)
  const found = color ? (channels ?? channelsOf(color)) : [255, 255, 255]
  return found ? `rgba(${[...found, opacity].join(', ')})` : color
}

/** 0 to 255, white text can be read below 170; nothing for what is no "#" colour. */
export function brightness(color: string): number | undefined {
  const [red, green = 0, blue = 0] = channelsOf(color) ?? []
  return red === undefined ? undefined : 0.3 * red + 0.59 * green + 0.11 * blue
}
