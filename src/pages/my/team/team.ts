import type { Yuan } from '@/base/goodsItem'
import { withNumbers } from '@/base/numbers'
import { post, query } from '@/common/service/client'
import { type ListReply, type ListRequest, withRows } from '@/common/service/lists'

/** 1 for fans whom the user has invited, 2 for fans whom the user's fans have invited. */
export type Depth = 1 | 2

export interface TeamStatistics {
  teamFanNum?: number
  todayAddNum?: number
  yesterdayAddNum?: number
  weeklyAddNum?: number
  monthlyAddNum?: number
}
export const getTeamStatistics = () => query<TeamStatistics>('/api/userFans/getTeamStatistics')

export interface TeamFansCounts {
  totalFansNum?: number
  effectiveFansNum?: number
  activeFansNum?: number
}
export const getTeamFansTypeStatistics = (depth: Depth) =>
  query<TeamFansCounts>('/api/userFans/getTeamFansTypeStatistics', { depth })
/** Counts the fans who joined today (`day` is 0), yesterday (1), or in the last 7 or 30 days. */
export const getTeamFansStatisticsTrend = (day: number) =>
  query<TeamFansCounts>('/api/userFans/getTeamFansStatisticsTrend', { day })

export const fansCounts = [
  { key: 'totalFansNum', label: '全部粉丝' },
  { key: 'effectiveFansNum', label: '有效粉丝' },
  { key: 'activeFansNum', label: '活跃粉丝' },
] as const

/** The data that the card of every fan shows. */
export interface FanProfile {
  userId?: string
  avatar?: string
  nickname?: string
  /** 1 to 3. */
  levelId?: number
  isActive?: unknown
  isNewBuyer?: unknown
  createTime?: string
}

/** Converts the flags of a fan to numbers. Any truthy value counts as yes, and the string "0" would be truthy. */
const fanOf = <Fan extends FanProfile & { isEffective?: unknown }>(sent: Fan): Fan =>
  withNumbers(sent, ['isActive', 'isNewBuyer', 'isEffective'])

export interface FanInfo extends FanProfile {
  isEffective?: unknown
  /** 1 if the user can upgrade this fan from V1 to V2. */
  canUpgrade?: number
  inviteCode?: string
  orderNum?: number
  sumFanNum?: number
  cumulativeRewards?: Yuan
}

export interface FanListFilter {
  /** When the fans joined: today (0), yesterday (1), or in the last 7 or 30 days. Null for any time. */
  day: number | null
  depth: Depth | null
  /** The level of the fans: 0 is V1, 1 is V2, 2 is V3, and -1 is any. */
  code: number | null
  keyword: string
}
export type FansRequest = ListRequest & { queryParams: FanListFilter }
export async function getFansPage({ queryParams, ...page }: FansRequest) {
  const code = queryParams.code === -1 ? null : queryParams.code
  const body = { ...page, queryParams: { ...queryParams, code } }
  return withRows(await query<ListReply<FanInfo>>('/api/userFans/getPage', body), fanOf)
}

/** The tabs of the fan list. Other pages pass one of them as `dateIndex`. */
export const dateIndexes = { any: 0, today: 1, yesterday: 2, week: 3, month: 4 } as const
export const joinedTabs = [
  { key: dateIndexes.any, name: '全部', day: null },
  { key: dateIndexes.today, name: '今日', day: 0 },
  { key: dateIndexes.yesterday, name: '昨日', day: 1 },
  { key: dateIndexes.week, name: '近7天', day: 7 },
  { key: dateIndexes.month, name: '近30天', day: 30 },
]

/** Upgrades a fan from V1 to V2. */
export const adjustSubordinateLevel = (targetUserId: string) =>
  post('/api/cmLevelCommissionRule/adjustSubordinateLevel', { targetUserId })

export interface FansDetail extends FanProfile {
  orderNum?: number
  inviteCode?: string
  lastLoginTime?: string
  todayEstimate?: Yuan
  monthEstimate?: Yuan
  lastMonthSettlement?: Yuan
  mobile?: string
  wechat?: string
}
export const getFansDetailByUserId = (userId: string) =>
  query<FansDetail>('/api/userFans/getFansDetailByUserId', { userId })

export interface DirectFanInfo extends FanProfile {
  isEffective?: unknown
  directFanNum?: number
  orderNum?: number
  todayEstimate?: Yuan
  monthEstimate?: Yuan
  lastMonthSettlement?: Yuan
}
export type DirectFansRequest = ListRequest & { queryParams: { userId: string; keyword: string } }
export const getDirectFansList = async (body: DirectFansRequest) =>
  withRows(await query<ListReply<DirectFanInfo>>('/api/userFans/getDirectFansList', body), fanOf)

export const fanEarnings = [
  { key: 'todayEstimate', label: '今日预估(元)' },
  { key: 'monthEstimate', label: '本月预估(元)' },
  { key: 'lastMonthSettlement', label: '上月结算(元)' },
] as const
