/** A point of the line, or one bar. */
export interface ChartPoint {
  /** Shown below the axis. */
  label: string
  value: number
  /** Shown when the user taps the point. */
  tip: string
}

/** The value axis at the side. It covers all values, and at least the range from `min` to `max`. */
export interface ValueAxis {
  min?: number
  max?: number
  /** Uses whole numbers only. */
  isWhole?: boolean
  text?: (value: number) => string
}

export interface ChartProps {
  points: readonly ChartPoint[]
  /** Describes the chart to screen readers. */
  name: string
  axis?: ValueAxis
  /** Draws a bar for each point, with its value above it, instead of a line. */
  bars?: boolean
  /** Draws a dot on each point of the line. */
  dots?: boolean
  /** Shows the tip of the last point until the user taps another one. */
  showsLastTip?: boolean
}
