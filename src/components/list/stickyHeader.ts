interface Place {
  /** How far the page has scrolled, in px. */
  scrollTop: number
  /**
   * The distance in px from the top of the screen at which the header sticks: usually the height of the page's own bar.
   */
  offsetTop: number
  /** The scroll offset from which the header is stuck, if the page defines it. `null` if the measured `top` decides. */
  elementTop: number | null
  /** The measured distance in px from the top of the page's contents to the header. */
  top: number
}

export const isStuck = ({ scrollTop, offsetTop, elementTop, top }: Place): boolean =>
  elementTop === null ? Math.ceil(scrollTop + offsetTop) >= top : elementTop > 0 && Math.ceil(scrollTop) >= elementTop
