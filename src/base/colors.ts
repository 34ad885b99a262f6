/** An empty colour is white. What is neither hex nor rgb stays as it is. */
export function colorWithOpacity(color: string, percent: number): string {
  const opacity = Math.min(Math.max(percent, 0), 100) / 100
  const channels = color.match(/^rgba?\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)/i)?.slice(1)
  const digits = color.replace('#', '').replace(/^([\da-f])([\da-f])([\da-f])$/i, '$1$1$2$2$3$3')
  const hex = /^[\da-f]{6}$/i.test(digits) ? digits.match(/../g)!.map((pair) => Number.parseInt(pair, 16)) : undefined
  const found = color ? (channels ?? hex) : [255, 255, 255]
  return found ? `rgba(${[...found, opacity].join(', ')})` : color
}
