import Big from 'big.js'
import { isFilled } from '@/base/isFilled'
import { moneyRounded, toDecimal } from '@/base/numbers'
import { readTime, timeText } from '@/base/times'
import type { CampaignDetail, CampaignRankItem } from '@/common/service/campaigns'

export type CampaignPhase = 'before' | 'during' | 'after'

/** Ignores a start or end that is missing or can't be parsed. */
export function campaignPhase(start: unknown, end: unknown, now = Date.now()): CampaignPhase {
  const startTime = readTime(start)?.valueOf()
  const endTime = readTime(end)?.valueOf()
  if (startTime !== undefined && now < startTime) return 'before'
  if (endTime !== undefined && now > endTime) return 'after'
  return 'during'
}

/** Returns "活动时间：…", or an empty text if the start or end is missing. */
export function campaignTime({ startTime, endTime }: CampaignDetail): string {
  const start = timeText(startTime, 'YYYY-MM-DD HH:mm:ss')
  const end = timeText(endTime, 'YYYY-MM-DD HH:mm:ss')
  return start && end ? `活动时间：${start} ~ ${end}` : ''
}

/** The gateway sends the amounts of races in fen, which are hundredths of a yuan. */
export const fenToYuan = (fen: unknown): string => moneyRounded((toDecimal(fen) ?? new Big(0)).div(100))

const rewardLabels: Readonly<Record<string, string>> = { 2: '待结算奖励', 3: '待发放奖励', 4: '活动奖励' }
/** The label of the user's reward in a race. It depends on the race's status. */
export const rewardLabelByStatus = (status: unknown): string => rewardLabels[String(status)] ?? '预估奖励'

export const rankOf = ({ displayRank, rankNo }: CampaignRankItem, index: number): number | string =>
  displayRank || rankNo || index + 1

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

/** Campaigns without registration have no `registerStatus`. */
export const isRegistered = ({ registerStatus }: Pick<CampaignDetail, 'registerStatus'>): boolean =>
  isFilled(registerStatus) && Number(registerStatus) !== 0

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

const closedTexts: Readonly<Record<CampaignPhase, string>> = { before: '报名未开始', during: '', after: '报名已结束' }

export function registrationOf(detail: CampaignDetail, now = Date.now()): Registration {
  const { registerStatus, registerStatusDesc, registerStartTime, registerEndTime } = detail
  const phase = campaignPhase(registerStartTime, registerEndTime, now)
  const isOffered = isFilled(registerStatusDesc) || isFilled(registerStatus) || isFilled(registerStartTime)
  const statusText = registerStatusDesc === '未报名' ? '' : registerStatusDesc
  if (isRegistered(detail)) {
    const text = statusText || '您已报名'
    return { isOffered, isRegistered: true, phase, text, refusal: text }
  }
  const closedText = closedTexts[phase]
  const unknownText = isFilled(registerStatus) ? '' : '暂不可报名'
  return {
    isOffered,
    isRegistered: false,
    phase,
    text: statusText || closedText || '立即报名',
    refusal: closedText || unknownText,
  }
}
