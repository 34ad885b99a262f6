import type { AllianceType } from '@/base/platforms'
import { get, query } from './client'
import type { ListReply, ListRequest } from './lists'

export interface ReportCategory {
  code: number | string
  name?: string
}

export interface ReportLine {
  content?: string
  /** The id of a goods item on the report's platform. */
  item_id?: string
  /** A text that contains the link to a coupon. */
  coupon_url?: string
}

export interface DailyReportItem {
  platformType?: AllianceType
  nickname?: string
  effectiveTime?: string | number
  images?: string[]
  content?: ReportLine[]
}

export const getDailyReportCategoryAll = () =>
  get<ReportCategory[] | null>('/api/storeMaterial/getDailyReportCategoryAll')

/** queryParams: code, keyword. */
export const getDailyReportPromotionPage = (body: ListRequest) =>
  query<ListReply<DailyReportItem>>('/api/storeMaterial/getDailyReportPromotionPage', body)
