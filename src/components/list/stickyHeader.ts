interface Place {
  /** How far the page has scrolled, in px. */
  scrollTop: number
  /** Where the page's header ends, under which this one sticks. */
  offsetTop: number
  /** From which scroll offset on it sticks, as the page says; null: as it is measured. */
  elementTop: number | null
  /** The measured distance from the top of the page. */
  top: number
}

export const isStuck = ({ scrollTop, offsetTop, elementTop, top }: Place): boolean =>
  elementTop === null ? Math.ceil(scrollTop + offsetTop) >= top : elementTop > 0 && Math.ceil(scrollTop) >= elementTop
