/** A point of a line, or a bar. */
export interface ChartPoint {
  /** Under the axis. */
  label: string
  value: number
  /** What a tap on it tells. */
  tip: string
}

/** How the values are counted at the side: from the lowest to the highest, and at least from `min` to `max`. */
export interface ValueAxis {
  min?: number
  max?: number
  /** Its steps have no decimals. */
  isWhole?: boolean
  text?: (value: number) => string
}

export interface ChartProps {
  points: readonly ChartPoint[]
  /** What the chart shows, for who can't see it. */
  name: string
  axis?: ValueAxis
  /** A bar for each point, with its value above it, in place of a line. */
  bars?: boolean
  /** A dot on each point of the line. */
  dots?: boolean
  /** Tells of the last point until the user taps another one. */
  tellsLast?: boolean
}
