import type { JumpAction } from '@/base/jumpAction'
import { post } from './client'

export interface BannerItem extends JumpAction {
  imageUrl?: string
  /** Where `data` names none. */
  route?: string
  /** Of the first item, for the whole region: the carousel's seconds, or a grid's number of columns. */
  speed?: number
}

export const queryBannerRegions = (body: { region: number }) => post<BannerItem[]>('/api/mktPukBanner/queryBannerRegions', body)

/** What somebody has just earned. */
export interface HeadlineItem {
  nickName?: string
  time?: string
  commission?: string
}
export const queryHeadlines = () => post<HeadlineItem[] | null>('/api/mktPukBanner/queryHeadlines')
