import type { JumpAction } from '@/base/jumpAction'
import { query } from './client'

export interface BannerItem extends JumpAction {
  imageUrl?: string
  /** Used if `data` contains no route. */
  route?: string
  /**
   * Only read from the first item: for how many seconds a carousel shows each picture, or how many columns a grid has.
   */
  speed?: number
}

/** Returns the number of columns of a region. Operators set it as the `speed` of the region's first entry. */
export function columnsOf(items: readonly BannerItem[], otherwise: number): number {
  const columns = Math.floor(Number(items[0]?.speed))
  return columns >= 1 && Number.isFinite(columns) ? columns : otherwise
}

/**
 * Quiet by default: without banners the page still shows its other content, and most pages request
 * them again by themselves.
 */
export const queryBannerRegions = (body: { region: number }, { isQuiet = true } = {}) =>
  query<BannerItem[]>('/api/mktPukBanner/queryBannerRegions', body, { isQuiet })

/** A commission that another user has just earned. */
export interface HeadlineItem {
  nickName?: string
  time?: string
  commission?: string
}
export const queryHeadlines = () => query<HeadlineItem[] | null>('/api/mktPukBanner/queryHeadlines')
