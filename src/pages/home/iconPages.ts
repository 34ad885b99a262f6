import type { HomeIconCategory, HomeIconItem } from './homeRequests'

export interface IconPage {
  /** The place of its category. */
  category: number
  items: HomeIconItem[]
}

const usualSize = 20

/** Each category begins a new page; its first pages are as long as it asks for. */
export const iconPages = (categories: readonly HomeIconCategory[]): IconPage[] =>
  categories.flatMap((each, category) => {
    const items = each.items ?? []
    const pageSizes = each.pageSizes ?? []
    const pages: IconPage[] = []
    for (let from = 0, size: number; from < items.length || !pages.length; from += size) {
      size = Number(pageSizes[pages.length]) || usualSize
      pages.push({ category, items: items.slice(from, from + size) })
    }
    return pages
  })

/** In rpx: five icons to a row. */
export const iconPageHeight = ({ items }: IconPage): number => 52 + 160 * Math.max(1, Math.ceil(items.length / 5))
