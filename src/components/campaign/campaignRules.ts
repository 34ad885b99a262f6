import Big from 'big.js'
import { moneyRounded, toDecimal } from '@/base/numbers'
import { readTime, timeText } from '@/base/times'
import type { CampaignDetail, CampaignRankItem } from '@/common/service/campaigns'

export type CampaignPhase = 'before' | 'during' | 'after'

/** Ignores a start or end that is missing or can't be parsed. */
export function campaignPhase(start: unknown, end: unknown, now = Date.now()): CampaignPhase {
  if (now < (readTime(start)?.valueOf() ?? now)) return 'before'
  return now > (readTime(end)?.valueOf() ?? now) ? 'after' : 'during'
}

/** Returns "活动时间：…", or an empty text if the start or end is missing. */
export function campaignTime({ startTime, endTime }: CampaignDetail): string {
  const start = timeText(startTime, 'YYYY-MM-DD HH:mm:ss')
  const end = timeText(endTime, 'YYYY-MM-DD HH:mm:ss')
  return start && end ? `活动时间：${start} ~ ${end}` : ''
}

/** The gateway sends the amounts of races in fen, which are hundredths of a yuan. */
export const fenToYuan = (fen: unknown): string => moneyRounded((toDecimal(fen) ?? new Big(0)).div(100))

/** The label of the user's reward in a race. It depends on the race's status. */
export const rewardLabelByStatus = (status: unknown): string =>
  ({ 2: '待结算奖励', 3: '待发放奖励', 4: '活动奖励' })[String(status)] ?? '预估奖励'

export const rankOf = ({ displayRank, rankNo }: CampaignRankItem, index: number): number | string => displayRank || rankNo || index + 1

/** Turns "小橙子" into "小***子". */
export function maskNickname(name: string | null | undefined): string {
  const letters = [...(name ?? '').trim()]
  if (letters.length < 2) return letters.length ? '***' : ''
  return `${letters[0]}***${letters.length > 2 ? letters[letters.length - 1] : ''}`
}

/** A line about the user's progress. The `gap` is highlighted. */
export interface CampaignProgressLine {
  prefix: string
  gap: string
  suffix?: string
}

/** Returns the text to show when the ranking is empty. */
export function emptyRankingText(phase: CampaignPhase, hasRegistered = true): string {
  if (phase === 'before') return '排行数据将在开赛后揭晓'
  if (phase === 'after') return '活动已结束，暂无排行数据'
  return hasRegistered ? '暂无排行数据' : '报名后查看排行榜'
}

const has = (value: unknown): boolean => value !== undefined && value !== null && value !== ''

/** Campaigns without registration have no `registerStatus`. */
export const isRegistered = ({ registerStatus }: Pick<CampaignDetail, 'registerStatus'>): boolean =>
  has(registerStatus) && Number(registerStatus) !== 0

export interface Registration {
  /** Whether users can register for this campaign at all. */
  isOffered: boolean
  isRegistered: boolean
  phase: CampaignPhase
  /** The label of the button. */
  text: string
  /** Why the user can't register now. Empty if they can. */
  refusal: string
}

export function registrationOf(detail: CampaignDetail, now = Date.now()): Registration {
  const { registerStatus, registerStatusDesc, registerStartTime, registerEndTime } = detail
  const phase = campaignPhase(registerStartTime, registerEndTime, now)
  const hasRegistered = isRegistered(detail)
  const statusText = registerStatusDesc === '未报名' ? '' : registerStatusDesc
  const closedText = { before: '报名未开始', during: '', after: '报名已结束' }[phase]
  return {
    isOffered: has(registerStatusDesc) || has(registerStatus) || has(registerStartTime),
    isRegistered: hasRegistered,
    phase,
    text: statusText || (hasRegistered ? '您已报名' : closedText || '立即报名'),
    refusal: hasRegistered ? statusText || '您已报名' : closedText || (has(registerStatus) ? '' : '暂不可报名'),
  }
}
