import type { Yuan } from '@/base/goodsItem'
import { get, query } from '@/common/service/client'
import { type DateRangeTab, resolveDateRange } from './dateRanges'
import { pointsSoFar, type TrendPoint } from './trend'

/** The names of the periods. Their indexes are the `dateType` of requests and records. */
export const profitDateTabs = ['今日', '昨日', '本月', '上月'] as const

/** Whose orders a report counts: 0 for the user's own, 1 for those of their team. */
export type ProfitScope = 0 | 1

export interface ProfitReportSummary {
  balance?: Yuan
  /** All income so far. */
  creditTotal?: Yuan
  /** All withdrawals so far. */
  withdrawalTotal?: Yuan
  unsettled?: Yuan
}
export const getProfitReportSummary = () => get<ProfitReportSummary>('/api/report/getProfitReportSummary')

export interface ProfitFigures {
  orderTotal?: number | string
  payTotal?: Yuan
  settlementAmount?: Yuan
}
export interface ProfitReportDetails extends ProfitFigures {
  totalSettlementAmount?: Yuan
  /** The figures of each channel. */
  estimatedProfitDetails?: (ProfitFigures & { channel?: string })[]
}
export const getProfitReportDetails = (dateType: number, type: ProfitScope) =>
  query<ProfitReportDetails>('/api/report/getProfitReportDetails', { dateType, type })

/**
 * The codes of the channels in reports. They differ from the platform codes in the rest of the app,
 * where 12 is film and music.
 */
const orderPlatformCode: Readonly<Record<string, number | undefined>> = {
  淘宝: 0,
  京东: 1,
  拼多多: 2,
  唯品会: 3,
  抖音: 4,
  快手: 5,
  美团: 6,
  滴滴: 7,
  点餐: 8,
  淘宝闪购: 9,
  飞猪: 10,
  电影票: 11,
  生活特权卡: 12,
  苏宁: 13,
  多麦: 14,
  考拉: 15,
  中免日上: 16,
}

export interface ChannelDetailRecord {
  dateType: number
  data?: ProfitFigures & { orderPlatformType?: number }
}
/** For a channel that has no code, the request is sent without one. */
export const getProfitReportChannelDetails = (channel: string | undefined, type: string | undefined) =>
  query<ChannelDetailRecord[]>('/api/report/getProfitReportChannelDetails', {
    type,
    code: orderPlatformCode[channel ?? ''],
  })

/** The figures of a whole period and, in `trendList`, those of each hour, day or month in it. */
export type HistoryProfitReport = ProfitFigures & { trendList?: TrendPoint[] | null }
const getHistoryProfitReport = (body: object) => query<HistoryProfitReport>('/api/report/getHistoryProfitReport', body)

export async function loadHistoryProfitReport(range: DateRangeTab, type: ProfitScope) {
  const { data } = await getHistoryProfitReport({ ...resolveDateRange(range), granularity: range.granularity, type })
  return { ...data, points: pointsSoFar(data?.trendList, range) }
}
