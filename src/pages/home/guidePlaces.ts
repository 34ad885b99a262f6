import type { GuideStep } from './guideConfig'

/** In px, within the page. */
export interface Box {
  left: number
  top: number
  width: number
  height: number
}
type Size = Pick<Box, 'width' | 'height'>
type Insets = Record<'top' | 'right' | 'bottom' | 'left', number>

/** The element that a step shows. A selector that ends in `:nth-child(3)` means the third of all that match the rest. */
export function findGuideElement(page: ParentNode, selector: string): Element | null {
  const [, others, place] = /^(.+):nth-child\(\s*(\d+)\s*\)$/.exec(selector) ?? []
  try {
    return others ? (page.querySelectorAll(others)[Number(place) - 1] ?? null) : page.querySelector(selector)
  } catch {
    // The browser knows no such selector.
    return null
  }
}

/** How far the page has to scroll, so that there is room for the element and for what is said about it. */
export const scrollIntoPlace = ({ top, height }: Box, screenHeight: number, coveredTop: number): number =>
  Math.min(Math.max(0, top + height - (screenHeight - 200)), top - Math.max(88, coveredTop))

/** Where everything goes that is drawn around the element. */
export function guidePlaces(element: Box, step: GuideStep, screen: Size, skip: Size, insets: Insets) {
  const { paddingTop = 0, paddingBottom = 0, paddingLeft = 0, paddingRight = 0, imageOffsetX = 0, imageOffsetY = 0 } = step
  const highlight: Box = {
    left: element.left - paddingLeft,
    top: element.top - paddingTop,
    width: element.width + paddingLeft + paddingRight,
    height: element.height + paddingTop + paddingBottom,
  }
  const bottom = element.top + element.height
  /** There is no room under the element. */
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
