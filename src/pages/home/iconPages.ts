import type { HomeIconCategory, HomeIconItem } from './homeRequests'

export interface IconPage {
  /** The index of its category. */
  category: number
  items: HomeIconItem[]
}

const defaultPageSize = 20

/**
 * Splits the icons into pages. Each category starts a new page, also an empty one, and can set the
 * length of its first pages.
 */
export function iconPages(categories: readonly HomeIconCategory[]): IconPage[] {
  const pages: IconPage[] = []
  for (const [category, { items, pageSizes }] of categories.entries()) {
    const remainingItems = [...(items ?? [])]
    const remainingSizes = [...(pageSizes ?? [])]
    do {
      const size = Number(remainingSizes.shift()) || defaultPageSize
      pages.push({ category, items: remainingItems.splice(0, size) })
    } while (remainingItems.length)
  }
  return pages
}

// The grid in `home-icon-grid.vue`. Lengths are in rpx.
const columns = 5
const rowHeight = 160
/** Below the icons are the dots that show the current page. */
const dotsHeight = 52

/** Returns the height of a page in rpx. An empty page is as high as one with a row of icons. */
export const iconPageHeight = ({ items }: IconPage): number =>
  Math.max(1, Math.ceil(items.length / columns)) * rowHeight + dotsHeight
