import type { HomeIconCategory, HomeIconItem } from './homeRequests'

export interface IconPage {
  /** The index of its category. */
  category: number
  items: HomeIconItem[]
}

const defaultSize = 20

/** Splits the icons into pages. Each category starts a new page and can set the length of its first pages. */
export const iconPages = (categories: readonly HomeIconCategory[]): IconPage[] =>
  categories.flatMap((each, category) => {
    const items = each.items ?? []
    const pageSizes = each.pageSizes ?? []
    const pages: IconPage[] = []
    for (let from = 0, size: number; from < items.length || !pages.length; from += size) {
      size = Number(pageSizes[pages.length]) || defaultSize
      pages.push({ category, items: items.slice(from, from + size) })
    }
    return pages
  })

/** In rpx, with five icons per row. */
export const iconPageHeight = ({ items }: IconPage): number => 52 + 160 * Math.max(1, Math.ceil(items.length / 5))
