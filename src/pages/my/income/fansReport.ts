import { isFilled } from '@/base/isFilled'
import { query } from '@/common/service/client'
import { type DateRangeTab, resolveDateRange } from './dateRanges'
import { countOf, pointsSoFar } from './trend'

/** The two groups of fans: those whom the user has invited, and those whom the user's fans have invited. */
export const fansDepths = [
  { depth: 1, key: 'direct', name: '直属粉丝' },
  { depth: 2, key: 'recommend', name: '推荐粉丝' },
] as const
type Depth = (typeof fansDepths)[number]['depth']
type DepthKey = (typeof fansDepths)[number]['key']

export interface FansMetric {
  key: string
  /** The gateway's number for the metric. `field` is the name of its count in the gateway's responses. */
  code: number
  field: string
  name: string
  label: string
  tip?: string
}
export const fansMetrics: readonly FansMetric[] = [
  { key: 'newCount', code: 1, field: 'addCount', name: '新增' },
  { key: 'activeCount', code: 2, field: 'activeCount', name: '活跃' },
  { key: 'authCount', code: 3, field: 'authCount', name: '授权', tip: '授权任一平台的粉丝数' },
  { key: 'firstOrderCount', code: 4, field: 'firstOrderCount', name: '首单' },
  { key: 'orderCount', code: 5, field: 'orderCount', name: '下单' },
  { key: 'lostCount', code: 6, field: 'churnCount', name: '流失', tip: '30天未访问栗舟的粉丝数' },
].map((metric) => ({ ...metric, label: `${metric.name}（人）` }))

export interface FansReportOverview {
  directTotal?: number
  directEffective?: number
  recommendTotal?: number
  recommendEffective?: number
}
export const getFansReportOverview = () => query<FansReportOverview>('/api/userFans/getFansReportOverview')

interface StatValue {
  statDate?: string | number | null
  value?: unknown
}
type FansReportReply = Record<string, unknown> & { trendList?: StatValue[] | null }
const getFansReport = (body: object) => query<FansReportReply>('/api/userFans/getFansReport', body)

/** Loads the counts of all metrics and the trend of the given one. */
export async function loadFansReport(range: DateRangeTab, metric: FansMetric, depth: Depth) {
  const { data } = await getFansReport({
    ...resolveDateRange(range),
    granularity: range.granularity,
    metric: metric.code,
    depth,
  })
  return { counts: { ...data }, metric, trend: pointsSoFar(data?.trendList, range) }
}

export type FansTrendRow = Record<DepthKey, number> & { statDate: string | number }

/** Merges both trends into one row for each date. Dates that are only in the second trend come last. */
export function mergeFansTrends(trends: Record<DepthKey, readonly StatValue[]>): FansTrendRow[] {
  const rows = new Map<string | number, FansTrendRow>()
  for (const { key } of fansDepths) {
    for (const { statDate, value } of trends[key]) {
      if (!isFilled(statDate)) continue
      const row = rows.get(statDate) ?? { statDate, direct: 0, recommend: 0 }
      rows.set(statDate, { ...row, [key]: countOf(value) })
    }
  }
  return [...rows.values()]
}
