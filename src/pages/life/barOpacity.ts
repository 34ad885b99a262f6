/** The opacity of the bar over the banner, from 0 to 1. All lengths are in px. Without a banner, the bar is opaque. */
export function barOpacity(scrollTop: number, bannerHeight: number, barHeight: number): number {
  const distance = bannerHeight - barHeight
  return distance > 0 ? Math.min(Math.max(scrollTop / distance, 0), 1) : 1
}
