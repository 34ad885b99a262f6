import type { GuideStep } from './guideConfig'

/** Position and size in px, relative to the page. */
export interface Box {
  left: number
  top: number
  width: number
  height: number
}
type Size = Pick<Box, 'width' | 'height'>
type Insets = Record<'top' | 'right' | 'bottom' | 'left', number>

/**
 * Finds the element of a step. Unlike in CSS, `:nth-child(3)` at the end means the third of all
 * elements that match the rest.
 */
export function findGuideElement(page: ParentNode, selector: string): Element | null {
  const [, others, position] = /^(.+):nth-child\(\s*(\d+)\s*\)$/.exec(selector) ?? []
  try {
    return others ? (page.querySelectorAll(others)[Number(position) - 1] ?? null) : page.querySelector(selector)
  } catch {
    // The browser rejects the selector as invalid.
    return null
  }
}

// All lengths are in px.

/** The page scrolls until there is this much space above and below the element. */
const wantedSpaceAbove = 88
const wantedSpaceBelow = 200
/**
 * With less space below the element, for example at the end of the page, the message and the
 * "next" button are above it.
 */
const neededSpaceBelow = 160
/** The "skip" button stays below the bar at the top of the page, which has this height. */
const barHeight = 44
/** Between a button and the highlight or the edge of the screen. */
const gap = 8

/** Returns how far the page has to scroll to make room for the element and the message beside it. */
export function scrollIntoPlace({ top, height }: Box, screenHeight: number, coveredTop: number): number {
  const missingBelow = Math.max(0, top + height + wantedSpaceBelow - screenHeight)
  const spareAbove = top - Math.max(wantedSpaceAbove, coveredTop)
  return Math.min(missingBelow, spareAbove)
}

/** Returns the positions of the highlight, the message and the buttons around the element. */
export function guidePlaces(element: Box, step: GuideStep, screen: Size, skip: Size, insets: Insets) {
  const highlight = highlightAround(element, step)
  const { messageTop, nextTop } = textPlaces(element, screen, insets)
  return {
    highlight,
    message: { left: element.left + (step.imageOffsetX ?? 0), top: messageTop + (step.imageOffsetY ?? 0) },
    next: { top: nextTop },
    skip: skipPlace(highlight, screen, skip, insets),
  }
}

function highlightAround({ left, top, width, height }: Box, step: GuideStep): Box {
  const { paddingTop = 0, paddingBottom = 0, paddingLeft = 0, paddingRight = 0 } = step
  return {
    left: left - paddingLeft,
    top: top - paddingTop,
    width: width + paddingLeft + paddingRight,
    height: height + paddingTop + paddingBottom,
  }
}

/** Below the element, the message comes first and then the "next" button. Above it, the button comes first. */
function textPlaces({ top, height }: Box, screen: Size, insets: Insets) {
  const bottom = top + height
  if (screen.height - bottom >= neededSpaceBelow) return { messageTop: bottom + 10, nextTop: bottom + 120 }
  const nextTop = Math.max(insets.top + gap, top - 132)
  return { messageTop: nextTop + 60, nextTop }
}

/**
 * The "skip" button is above the highlight, at its right end. If there is no space, it is below the
 * highlight, or else inside.
 */
function skipPlace(highlight: Box, screen: Size, skip: Size, insets: Insets) {
  const furthestRight = screen.width - insets.right - skip.width - gap
  const rightAligned = highlight.left + highlight.width - skip.width - gap
  const left = Math.min(Math.max(rightAligned, insets.left || gap), furthestRight)

  const highest = insets.top + barHeight + gap
  const above = highlight.top - skip.height - gap
  if (above >= highest) return { left, top: above }
  const below = highlight.top + highlight.height + gap
  const fitsBelow = below + skip.height <= screen.height - insets.bottom - gap
  return { left, top: fitsBelow ? below : highest }
}
