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

/** Finds the element of a step. Unlike in CSS, `:nth-child(3)` at the end means the third of all elements that match the rest. */
export function findGuideElement(page: ParentNode, selector: string): Element | null {
  const [, others, position] = /^(.+):nth-child\(\s*(\d+)\s*\)$/.exec(selector) ?? []
  try {
    return others ? (page.querySelectorAll(others)[Number(position) - 1] ?? null) : page.querySelector(selector)
  } catch {
    // The browser rejects the selector as invalid.
    return null
  }
}

/** How far the page has to scroll to make room for the element and the message beside it. */
export const scrollIntoPlace = ({ top, height }: Box, screenHeight: number, coveredTop: number): number =>
  Math.min(Math.max(0, top + height - (screenHeight - 200)), top - Math.max(88, coveredTop))

/** The positions of the highlight, the message and the buttons around the element. */
export function guidePlaces(element: Box, step: GuideStep, screen: Size, skip: Size, insets: Insets) {
  const { paddingTop = 0, paddingBottom = 0, paddingLeft = 0, paddingRight = 0, imageOffsetX = 0, imageOffsetY = 0 } = step
  const highlight: Box = {
    left: element.left - paddingLeft,
    top: element.top - paddingTop,
    width: element.width + paddingLeft + paddingRight,
    height: element.height + paddingTop + paddingBottom,
  }
  const bottom = element.top + element.height
  /** There is no space below the element, so the message and the "next" button move up. */
  const isLifted = screen.height - bottom < 160
  const nextTop = isLifted ? Math.max(insets.top + 8, element.top - 132) : bottom + 120

  const highest = insets.top + 44 + 8
  const above = highlight.top - skip.height - 8
  const below = highlight.top + highlight.height + 8
  const fitsBelow = below + skip.height <= screen.height - insets.bottom - 8
  const furthestRight = screen.width - insets.right - skip.width - 8
  return {
    highlight,
    message: {
      left: element.left + imageOffsetX,
      top: (isLifted ? nextTop + 60 : bottom + 10) + imageOffsetY,
    },
    next: { top: nextTop },
    skip: {
      left: Math.min(Math.max(highlight.left + highlight.width - skip.width - 8, insets.left || 8), furthestRight),
      top: above >= highest ? above : fitsBelow ? below : highest,
    },
  }
}
