import Big from 'big.js'
import { moneyRounded, toDecimal } from '@/base/numbers'
import { readTime, timeText } from '@/base/times'
import type { CampaignDetail, CampaignRankItem } from '@/common/service/campaigns'

export type CampaignPhase = 'before' | 'during' | 'after'

/** An end that is missing or can't be read bounds nothing. */
export function campaignPhase(start: unknown, end: unknown, now = Date.now()): CampaignPhase {
  if (now < (readTime(start)?.valueOf() ?? now)) return 'before'
  return now > (readTime(end)?.valueOf() ?? now) ? 'after' : 'during'
}

/** "活动时间：…", for a campaign that says when it begins and when it ends. */
export function campaignTime({ startTime, endTime }: CampaignDetail): string {
  const [start, end] = [startTime, endTime].map((time) => timeText(time, 'YYYY-MM-DD HH:mm:ss'))
  return start && end ? `活动时间：${start} ~ ${end}` : ''
}

/** The races' amounts are in fen. */
export const fenToYuan = (fen: unknown): string => moneyRounded((toDecimal(fen) ?? new Big(0)).div(100))

/** Over what the user earns by a race: it changes with the race's state. */
export const rewardLabelByStatus = (status: unknown): string =>
  ({ 2: '待结算奖励', 3: '待发放奖励', 4: '活动奖励' })[String(status)] ?? '预估奖励'

export const rankOf = ({ displayRank, rankNo }: CampaignRankItem, index: number): number | string => displayRank || rankNo || index + 1

/** "小橙子" is "小***子". */
export function maskNickname(name: string | null | undefined): string {
  const letters = [...(name ?? '').trim()]
  if (letters.length < 2) return letters.length ? '***' : ''
  return `${letters[0]}***${letters.length > 2 ? letters[letters.length - 1] : ''}`
}

/** One line that tells the user how far he has come; the gap stands out. */
export interface CampaignProgressLine {
  prefix: string
  gap: string
  suffix?: string
}

/** In place of a ranking without rows. */
export function emptyRankingText(phase: CampaignPhase, isIn = true): string {
  if (phase === 'before') return '排行数据将在开赛后揭晓'
  if (phase === 'after') return '活动已结束，暂无排行数据'
  return isIn ? '暂无排行数据' : '报名后查看排行榜'
}

const has = (value: unknown): boolean => value !== undefined && value !== null && value !== ''

/** Campaigns that nobody has to register for say nothing of it. */
export const isRegistered = ({ registerStatus }: Pick<CampaignDetail, 'registerStatus'>): boolean =>
  has(registerStatus) && Number(registerStatus) !== 0

export interface Registration {
  /** The campaign is one to register for. */
  isOffered: boolean
  isRegistered: boolean
  phase: CampaignPhase
  /** On the button. */
  text: string
  /** Why the user can't register now; empty when he can. */
  refusal: string
}

export function registrationOf(detail: CampaignDetail, now = Date.now()): Registration {
  const { registerStatus, registerStatusDesc, registerStartTime, registerEndTime } = detail
  const phase = campaignPhase(registerStartTime, registerEndTime, now)
  const isIn = isRegistered(detail)
  const told = registerStatusDesc === '未报名' ? '' : registerStatusDesc
  const closed = { before: '报名未开始', during: '', after: '报名已结束' }[phase]
  return {
    isOffered: has(registerStatusDesc) || has(registerStatus) || has(registerStartTime),
    isRegistered: isIn,
    phase,
    text: told || (isIn ? '您已报名' : closed || '立即报名'),
    refusal: isIn ? told || '您已报名' : closed || (has(registerStatus) ? '' : '暂不可报名'),
  }
}
