import type { JumpAction } from '@/base/jumpAction'
import { post } from './client'

export interface BannerItem extends JumpAction {
  imageUrl?: string
  /** Of the first item, for the whole region: the carousel's seconds, or a grid's number of columns. */
  speed?: number
}

export const queryBannerRegions = (body: { region: number }) => post<BannerItem[]>('/api/mktPukBanner/queryBannerRegions', body)
