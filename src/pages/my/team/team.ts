import type { Yuan } from '@/base/goodsItem'
import { withNumbers } from '@/base/numbers'
import { settings } from '@/base/settings'
import { post, query } from '@/common/service/client'
import { type ListAnswer, type ListRequest, withRows } from '@/common/service/lists'

/** Whose fans: 1 those whom the user has invited himself, 2 those whom his fans have. */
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
export const getTeamFansTypeStatistics = (depth: Depth) => query<TeamFansCounts>('/api/userFans/getTeamFansTypeStatistics', { depth })
/** Of those who joined today (0), yesterday (1) or in the last days. */
export const getTeamFansStatisticsTrend = (day: number) => query<TeamFansCounts>('/api/userFans/getTeamFansStatisticsTrend', { day })

export const fansCounts = [
  { key: 'totalFansNum', label: '全部粉丝' },
  { key: 'effectiveFansNum', label: '有效粉丝' },
  { key: 'activeFansNum', label: '活跃粉丝' },
] as const

/** What every fan's card shows. */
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

/** Any true value counts as yes, and the text "0" would be one. */
const fanOf = <Fan extends FanProfile & { isEffective?: unknown }>(sent: Fan): Fan =>
  withNumbers(sent, ['isActive', 'isNewBuyer', 'isEffective'])

export interface FanInfo extends FanProfile {
  isEffective?: unknown
  /** 1: the user may raise him from V1 to V2. */
  canUpgrade?: number
  inviteCode?: string
  orderNum?: number
  sumFanNum?: number
  cumulativeRewards?: Yuan
}

/** Which fans the list shows. */
export interface FanListFilter {
  /** When they joined: today (0), yesterday (1), in the last 7 or 30 days. */
  day: number | null
  depth: Depth | null
  /** 0 is V1, 1 V2, 2 V3, and -1 any. */
  code: number | null
  keyword: string
}
export type FansRequest = ListRequest & { queryParams: FanListFilter }
export const getFansPage = async ({ queryParams, ...page }: FansRequest) =>
  withRows(
    await query<ListAnswer<FanInfo>>('/api/userFans/getPage', {
      ...page,
      queryParams: { ...queryParams, code: queryParams.code === -1 ? null : queryParams.code },
    }),
    fanOf,
  )

/** The list's tabs, in the order in which other pages name them. */
export const joinedTabs = [
  { name: '全部', day: null },
  { name: '今日', day: 0 },
  { name: '昨日', day: 1 },
  { name: '近7天', day: 7 },
  { name: '近30天', day: 30 },
].map((tab, key) => ({ ...tab, key }))

/** From V1 to V2. */
export const adjustSubordinateLevel = (targetUserId: string) => post('/api/cmLevelCommissionRule/adjustSubordinateLevel', { targetUserId })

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
export const getFansDetailByUserId = (userId: string) => query<FansDetail>('/api/userFans/getFansDetailByUserId', { userId })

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
  withRows(await query<ListAnswer<DirectFanInfo>>('/api/userFans/getDirectFansList', body), fanOf)

export const fanEarnings = [
  { key: 'todayEstimate', label: '今日预估(元)' },
  { key: 'monthEstimate', label: '本月预估(元)' },
  { key: 'lastMonthSettlement', label: '上月结算(元)' },
] as const

/** On an avatar. None for who has no level. */
export const levelBadge = (levelId: unknown): string | undefined =>
  [1, 2, 3].includes(Number(levelId)) ? `${settings.staticHost}/app/images/my/vip_${levelId}_new.png` : undefined
/** Beside a name. */
export const levelIcon = (levelId: unknown): string | undefined =>
  [1, 2, 3].includes(Number(levelId)) ? `${settings.staticHost}/app/images/my/vip-icon/level-${levelId}-new.png` : undefined
