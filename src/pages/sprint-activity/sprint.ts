import { asSent, moneyRounded } from '@/base/numbers'
import { htmlToPlainText } from '@/base/text'
import type {
  CampaignQuery,
  SprintPlayConfig,
  SprintPlayReward,
  SprintRewardRule,
  VipSprintDetail,
} from '@/common/service/campaigns'
import { post, query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'
import { isOn } from '@/common/settings/remoteSetting'

export const registerVipSprint = (body: CampaignQuery) =>
  post('/api/mktVipSprint/register', body, { handlesNetworkError: true })

/** A person whom the user has invited during the sprint. */
export interface SprintInviteFan {
  userId?: string
  isValid?: number
  avatar?: string
  levelId?: number
  nickname?: string
  createTime?: string
  inviteCode?: string
  hasFirstOrder?: number
  taobaoAuth?: number
}
export const getInviteFanPage = (body: ListRequest) =>
  query<ListReply<SprintInviteFan>>('/api/mktVipSprint/getInviteFanPage', body)

export const SprintPlayType = { invite: 1, income: 2, upgrade: 3 } as const
const plays: Record<number, { tabLabel: string; theme: string } | undefined> = {
  [SprintPlayType.invite]: { tabLabel: '拉新奖励', theme: 'invite' },
  [SprintPlayType.income]: { tabLabel: '收益奖励', theme: 'income' },
  [SprintPlayType.upgrade]: { tabLabel: '升级奖励', theme: 'upgrade' },
}

/** One way to take part in the sprint, with its rules and rewards. */
export interface SprintPlayCard {
  playType: number
  tabLabel: string
  title: string
  theme: string
  /**
   * If true, there are several ranges, each with a reward and a row in `ruleRows`. Otherwise the rule is in
   * `ruleHtml` or `ruleText`.
   */
  isRangeMode: boolean
  ruleHtml: string
  ruleText: string
  ruleRows: { rule: string; reward: string }[]
  rewards: string[]
  limitText: string
}

const yuan = (amount: unknown) => `${moneyRounded(amount)}元`
const isMode = (mode: unknown, wanted: number) => Number(mode) === wanted

/** Says what the user has to reach: a number of orders, or an amount of sales or commission. */
function incomeText(
  { incomeStatSource, incomeStatSourceDesc }: SprintPlayConfig,
  { thresholdValue }: SprintRewardRule,
): string {
  const isCount = String(incomeStatSource) === '0'
  const goal = isCount ? `${asSent(thresholdValue)}单` : yuan(thresholdValue)
  return `${incomeStatSourceDesc || '有效订单'}达${goal}`
}

const periodNames: Readonly<Record<number, string | undefined>> = { 1: '日', 2: '周', 3: '月' }
function periodOf({ periodType, periodTypeDesc = '' }: SprintRewardRule): string {
  const named = ['周', '月'].find((period) => periodTypeDesc?.includes(period))
  return periodNames[Number(periodType)] ?? named ?? '日'
}

/** The app's own text for a rule. It is used if operators haven't written one. */
function sprintPlayRuleText(playType: number, config: SprintPlayConfig, rule?: SprintRewardRule): string {
  if (!rule) return ''
  if (playType === SprintPlayType.invite) {
    return `活动期间每拉新${rule.stepCount || rule.thresholdValue || 1}个${config.fanSourceDesc || '粉丝'}，即可获得奖励。`
  }
  if (playType === SprintPlayType.upgrade) return `V${rule.fromLevel}升级为V${rule.toLevel}即可获得奖励。`
  const period = isMode(config.incomeRewardMode, 1) ? rule.periodTypeDesc || '周期' : ''
  return `活动期间，${period}${incomeText(config, rule)}，即可获得奖励。`
}

const contentOf = (html: string | undefined): string =>
  html && (/<img\b/i.test(html) || htmlToPlainText(html)) ? html : ''

/**
 * Returns undefined for a play that the app doesn't know, or that has no reward. A play with a written
 * rule can do without one.
 */
function buildSprintPlayCard(
  playType: number,
  config: SprintPlayConfig,
  rules: readonly SprintRewardRule[],
  ruleDesc?: string,
): SprintPlayCard | undefined {
  const play = plays[playType]
  if (!play || (playType === SprintPlayType.upgrade && !rules.length)) return
  const card = { playType, ...play, title: `${play.tabLabel}玩法`, ruleHtml: '', ruleText: '', limitText: '' }

  const isInvite = playType === SprintPlayType.invite
  const isIncome = playType === SprintPlayType.income
  const isRangeMode =
    (isInvite && isMode(config.inviteRewardMode, 2)) || (isIncome && isMode(config.incomeRewardMode, 2))
  if (isRangeMode) {
    const ruleRows = rules.map((rule) => ({
      rule: isInvite ? `拉新用户达${asSent(rule.thresholdValue)}人` : incomeText(config, rule),
      reward: `奖励${yuan(rule.rewardAmount)}`,
    }))
    if (!ruleRows.length) return
    return { ...card, isRangeMode, ruleRows, rewards: ruleRows.map(({ reward }) => reward) }
  }

  const ruleHtml = contentOf(config.ruleDescription) || contentOf(ruleDesc)
  const isPeriodic = isIncome && isMode(config.incomeRewardMode, 1)
  const rewards = rules.map((rule) => yuan(rule.rewardAmount) + (isPeriodic ? `/${periodOf(rule)}` : ''))
  if (!rewards.length && ruleHtml) rewards.push('-')
  if (!rewards.length) return
  const maxAmount = rules[0]?.maxAmount
  const hasLimit = isInvite && isMode(config.inviteRewardMode, 1) && Number(maxAmount) > 0
  return {
    ...card,
    isRangeMode,
    ruleHtml,
    ruleText: ruleHtml ? '' : sprintPlayRuleText(playType, config, rules[0]),
    ruleRows: [],
    rewards,
    limitText: hasLimit ? `*个人奖励上限${yuan(maxAmount)}` : '',
  }
}

export interface SprintPlayStats {
  statCols: { label: string; value: string }[]
  rewardAmount: string
}

/** The figure by which income is rewarded, with the name that it has if operators haven't given it one. */
function incomeOf(
  { incomeStatSource }: SprintPlayConfig,
  reward: Partial<SprintPlayReward>,
): { name: string; value: string } {
  switch (String(incomeStatSource)) {
    case '1':
      return { name: '有效GMV', value: yuan(reward.gmvAmount) }
    case '2':
      return { name: '有效佣金', value: yuan(reward.commissionAmount) }
    default:
      return { name: '有效订单', value: asSent(reward.orderCount) }
  }
}
function statOf(playType: number, config: SprintPlayConfig, reward: Partial<SprintPlayReward>) {
  if (playType === SprintPlayType.invite) return { label: '预估有效粉丝', value: asSent(reward.inviteCount) }
  if (playType === SprintPlayType.upgrade)
    return { label: '升级状态', value: isOn(reward.upgradeAchieved) ? '升级成功' : '未达成' }
  const { name, value } = incomeOf(config, reward)
  return { label: `预估${config.incomeStatSourceDesc || name}`, value }
}

/** What the user has reached. Once the sprint is settled, the final reward may differ from the estimated one. */
function statsOf(
  playType: number,
  config: SprintPlayConfig,
  reward: Partial<SprintPlayReward>,
  status: unknown,
): SprintPlayStats {
  const { estimatedRewardAmount, finalRewardAmount } = reward
  const amount = Number(status) === 4 ? (finalRewardAmount ?? estimatedRewardAmount) : estimatedRewardAmount
  return { statCols: [statOf(playType, config, reward)], rewardAmount: moneyRounded(amount) }
}

const findByPlayType = <Item extends { playType: number }>(
  items: readonly Item[] | null | undefined,
  playType: number,
) => items?.find((item) => Number(item.playType) === playType)

/** Returns the plays of a sprint in their order, each with its card and, if they should show, the user's figures. */
export function playsOf({ activityTypes, playConfigs, playRewards, rewardRules, ruleDesc, status }: VipSprintDetail) {
  const typesIn = (plays: readonly { playType: number }[] | null | undefined) => plays?.map(({ playType }) => playType)
  const types = [activityTypes, typesIn(playConfigs), typesIn(playRewards)].find((list) => list?.length)
  return (types ?? []).flatMap((type) => {
    const playType = Number(type)
    const config = findByPlayType(playConfigs, playType) ?? { playType }
    const reward = findByPlayType(playRewards, playType)
    const rules = (rewardRules ?? [])
      .filter((rule) => Number(rule.playType) === playType)
      .sort((a, b) => (a.sort ?? 0) - (b.sort ?? 0))
    const card = buildSprintPlayCard(playType, config, rules, ruleDesc)
    if (!card) return []
    const isAchieved = isOn(reward?.upgradeAchieved)
    const stats =
      playType !== SprintPlayType.upgrade || isAchieved ? statsOf(playType, config, reward ?? {}, status) : undefined
    return [{ card, stats, isAchieved }]
  })
}

/** The level whose members get a reward for an upgrade. 0 if the sprint has no such reward. */
export const upgradeFromLevel = ({ rewardRules }: VipSprintDetail): number =>
  Number(findByPlayType(rewardRules, SprintPlayType.upgrade)?.fromLevel) || 0
