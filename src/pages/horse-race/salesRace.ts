import Big from 'big.js'
import { asSent, toDecimal } from '@/base/numbers'
import type { CampaignQuery, CampaignRankItem, SalesRaceDetail, SalesRaceRewardRule } from '@/common/service/campaigns'
import { post, query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'
import {
  type CampaignPhase,
  type CampaignProgressLine,
  fenToYuan,
  type Registration,
} from '@/components/campaign/campaignRules'

type Figures = Pick<SalesRaceDetail, 'orderCount' | 'gmvAmount' | 'commissionAmount'>
export type SalesRaceRankItem = CampaignRankItem & Figures

export const getSalesRaceRanking = (body: ListRequest) =>
  query<ListReply<SalesRaceRankItem>>('/api/mktSalesRace/getRankPage', body)
export const registerSalesRace = (body: CampaignQuery) =>
  post('/api/mktSalesRace/register', body, { handlesNetworkError: true })

export const hasRanking = ({ rewardType }: SalesRaceDetail): boolean => Number(rewardType) === 1

/**
 * The figures that a race can compare, by `statType`. The first is a number of orders, the other
 * two are amounts of money.
 */
const statistics: Record<string, { field: keyof Figures; name: string } | undefined> = {
  0: { field: 'orderCount', name: '订单量' },
  1: { field: 'gmvAmount', name: '销售额' },
  2: { field: 'commissionAmount', name: '佣金' },
}
export const isMoney = ({ statType }: SalesRaceDetail): boolean => ['1', '2'].includes(String(statType))
const unitOf = (race: SalesRaceDetail) => (isMoney(race) ? '元' : '单')

/** Formats the figure of the user, or of another participant, without its unit. */
export function raceFigure(race: SalesRaceDetail, figures: Figures = race): string {
  const { field } = statistics[String(race.statType)] ?? {}
  const value = field && figures[field]
  return isMoney(race) ? fenToYuan(value) : asSent(value)
}

/** For users who haven't registered, by the phase of the registration. */
const registrationTexts = { before: '报名未开始', during: '报名赢取奖励', after: '报名已结束' }

/**
 * The state of the registration or of the race. While it runs, the user's place, or whether they have earned a reward.
 */
export function headlineOf(race: SalesRaceDetail, phase: CampaignPhase, registration: Registration): string {
  if (!registration.isRegistered) return registrationTexts[registration.phase]
  if (phase !== 'during') return phase === 'before' ? '活动未开始' : '活动已结束'
  if (hasRanking(race)) return race.rankNo ? `第 ${race.rankNo} 名` : '未入榜'
  return hasReward(race) ? '已获奖励' : '未获奖励'
}
const hasReward = ({ estimatedRewardAmount }: SalesRaceDetail) => Number(estimatedRewardAmount) > 0

/** For each `rankStatus` of a user who isn't in the ranking. */
const gapTexts: Readonly<Record<number, string | undefined>> = {
  2: '尚未达到奖励门槛，距离入榜差',
  3: '您暂未上榜，距离入榜差',
}

function rankingProgress(race: SalesRaceDetail): CampaignProgressLine | undefined {
  const name = race.statTypeDesc || (statistics[String(race.statType)]?.name ?? '销售额')
  // Unlike the user's own figures, this one isn't in fen.
  const gap = Number(race.gapToPrevRank) > 0 ? `${race.gapToPrevRank}${unitOf(race)}` : ''
  const status = Number(race.rankStatus)
  if (status === 1 && race.rankNo) {
    const prefix = `您当前排名第${race.rankNo}名，${name}${raceFigure(race)}${unitOf(race)}`
    return gap ? { prefix: `${prefix}（距离上一名差`, gap, suffix: '）' } : { prefix, gap }
  }
  const prefix = gapTexts[status]
  return prefix && gap ? { prefix: prefix + name, gap } : undefined
}

const positiveNumber = (value: unknown): Big | undefined => {
  const number = toDecimal(value)
  return number?.gt(0) ? number : undefined
}

/** How much more the user needs for the next reward, in yuan or orders. Empty if there is no further reward. */
export function distanceToReward(race: SalesRaceDetail): string {
  const reached = toDecimal(raceFigure(race)) ?? new Big(0)
  const rules = [...(race.rewardRules ?? [])].sort((a, b) => (a.sort ?? 0) - (b.sort ?? 0))
  const goal = Number(race.rewardType) === 2 ? nextStep(rules, reached) : nextThreshold(rules, reached)
  const distance = goal?.minus(reached)
  if (!distance?.gt(0)) return ''
  if (isMoney(race)) return distance.toFixed(2)
  return distance.lt(1) ? '1' : distance.toFixed()
}

function nextStep(rules: SalesRaceRewardRule[], reached: Big): Big | undefined {
  const rule = rules.find(({ baseThreshold, stepValue }) => positiveNumber(baseThreshold) && positiveNumber(stepValue))
  if (!rule) return
  const base = new Big(rule.baseThreshold!)
  const step = new Big(rule.stepValue!)
  if (reached.lt(base)) return base
  const steps = reached.minus(base).div(step).round(0, Big.roundDown).plus(1)
  return steps.times(step).plus(base)
}

const nextThreshold = (rules: SalesRaceRewardRule[], reached: Big): Big | undefined =>
  rules.map(({ thresholdValue }) => positiveNumber(thresholdValue)).find((threshold) => threshold?.gt(reached))

function rewardProgress(race: SalesRaceDetail): CampaignProgressLine | undefined {
  const distance = distanceToReward(race)
  if (!distance) return
  return {
    prefix: hasReward(race) ? '您已获得奖励，距离获得下一奖励差' : '尚未获得奖励，距离获得奖励差',
    gap: `${race.statTypeDesc || '销售额'}${distance}${unitOf(race)}`,
  }
}

/** How far the user is from the next place or reward. Undefined if the race isn't running or they don't take part. */
export function progressOf(
  race: SalesRaceDetail,
  phase: CampaignPhase,
  { isRegistered }: Registration,
): CampaignProgressLine | undefined {
  if (!isRegistered || Number(race.status) !== 1 || phase !== 'during') return
  return hasRanking(race) ? rankingProgress(race) : rewardProgress(race)
}
