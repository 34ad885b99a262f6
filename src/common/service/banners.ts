import type { JumpAction } from '@/base/jumpAction'
import { query } from './client'

export interface BannerItem extends JumpAction {
  imageUrl?: string
  /** Where `data` names none. */
  route?: string
  /** Of the first item, for the whole region: the carousel's seconds, or a grid's number of columns. */
  speed?: number
}

/** Quiet: what else the page shows takes their place, and most pages ask again by themselves. */
export const queryBannerRegions = (body: { region: number }, { isQuiet = true } = {}) =>
  query<BannerItem[]>('/api/mktPukBanner/queryBannerRegions', body, { isQuiet })

/** What somebody has just earned. */
export interface HeadlineItem {
  nickName?: string
  time?: string
  commission?: string
}
export const queryHeadlines = () => query<HeadlineItem[] | null>('/api/mktPukBanner/queryHeadlines')
