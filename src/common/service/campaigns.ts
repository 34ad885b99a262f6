import { get, query } from './client'
import type { ListReply, ListRequest } from './lists'

export interface InviteRule {
  inviteActivityTitle?: string
  /** Both texts contain markup. */
  inviteActivityRuleText?: string
  inviteActivityRiskRuleText?: string
}

export const getInviteRule = () => get<InviteRule>('/api/mktUserInvite/v2/getInviteRule')

/** The fields that all three campaigns have in common. */
export interface CampaignDetail {
  id: number
  activityName?: string
  image?: string
  themeColor?: string
  imageTitle?: string
  imageSubtitle?: string
  innerCustomStyle?: string
  startTime?: string | number
  endTime?: string | number
  registerStartTime?: string | number
  registerEndTime?: string | number
  registerStatus?: number
  registerStatusDesc?: string
  /** 1 while the campaign is running. */
  status?: number
  ruleDesc?: string
}

/** One row of a race's ranking. */
export interface CampaignRankItem {
  displayRank?: number
  rankNo?: number
  avatar?: string
  nickname?: string
  /** In fen. */
  estimatedRewardAmount?: number | string
}

/** The user's place in a race. */
export interface RacePlace {
  rankNo?: number
  /** 1: on the leaderboard; 2: below the threshold for it; 3: not on it. */
  rankStatus?: number
  /**
   * What the user lacks to reach the place above them, or the leaderboard. Unlike their own amounts, it isn't in fen.
   */
  gapToPrevRank?: number | string
  /** In fen. */
  estimatedRewardAmount?: number | string
}

export interface SalesRaceRewardRule {
  sort?: number
  thresholdValue?: number | string
  /** Only for rewards in steps: the first one is due at `baseThreshold`, the others after every further `stepValue`. */
  baseThreshold?: number | string
  stepValue?: number | string
}

export interface SalesRaceDetail extends CampaignDetail, RacePlace {
  /**
   * What the race compares: 0 the number of orders, 1 the sales, 2 the commission. The latter two are amounts of money.
   */
  statType?: number
  statTypeDesc?: string
  orderCount?: number
  /** Both in fen. */
  gmvAmount?: number | string
  commissionAmount?: number | string
  /** How users get a reward: 0 by reaching a threshold, 1 by their rank, 2 in steps above a threshold. */
  rewardType?: number
  /** The thresholds are in yuan or numbers of orders. */
  rewardRules?: SalesRaceRewardRule[]
  /** Contains markup. */
  rewardRuleDesc?: string
}

export interface SuperRedRaceDetail extends CampaignDetail, RacePlace {
  displayRank?: number
  /** The number of red packets that the user has given away. */
  giveNum?: number
  /** The share of them that was used: 0.12 is 12 %. */
  useRate?: number
  /** The platform's code in the dictionary PlatformAllianceAuthorization. */
  platformCode?: string
}

/** A way to take part in the campaign: 1 inviting users, 2 earning, 3 reaching the next level. */
type SprintPlay = { playType: number }

export interface SprintPlayConfig extends SprintPlay {
  /** 1: one reward for every given number of fans; 2: a reward for each threshold. */
  inviteRewardMode?: number
  /** 1: one reward per period; 2: a reward for each threshold. */
  incomeRewardMode?: number
  /** What is counted: 0 orders, 1 sales, 2 commission. */
  incomeStatSource?: number
  incomeStatSourceDesc?: string
  fanSourceDesc?: string
  /** Contains markup. */
  ruleDescription?: string
}

/** What the user has reached in one way to take part. Amounts are in yuan. */
export interface SprintPlayReward extends SprintPlay {
  inviteCount?: number
  orderCount?: number
  gmvAmount?: number | string
  commissionAmount?: number | string
  upgradeAchieved?: number
  estimatedRewardAmount?: number | string
  finalRewardAmount?: number | string
}

/** Amounts are in yuan. */
export interface SprintRewardRule extends SprintPlay {
  sort?: number
  thresholdValue?: number | string
  rewardAmount?: number | string
  stepCount?: number
  maxAmount?: number | string
  /** 1: a day; 2: a week; 3: a month. */
  periodType?: number
  periodTypeDesc?: string
  fromLevel?: number
  toLevel?: number
}

export interface VipSprintDetail extends CampaignDetail {
  /** The ways to take part, in the order of their tabs. */
  activityTypes?: number[]
  playConfigs?: SprintPlayConfig[]
  playRewards?: SprintPlayReward[]
  rewardRules?: SprintRewardRule[]
}

/** A campaign in the list of the activity centre. */
export interface CampaignCard {
  id: number | string
  activityName?: string
  coverImage?: string
  image?: string
  subtitle?: string
  startTime?: string | number
  endTime?: string | number
  imageTitle?: string
  imageSubtitle?: string
  outerCustomStyle?: string
}

export interface CampaignQuery {
  activityId: number | string
}

export const getSalesRace = (body: CampaignQuery) => query<SalesRaceDetail>('/api/mktSalesRace/get', body)
export const getSalesRacePage = (body: ListRequest) => query<ListReply<CampaignCard>>('/api/mktSalesRace/getPage', body)

export const superRedRaceApiBase = '/api/mktSuperRedRace'
export const getSuperRedRace = (body: CampaignQuery) => query<SuperRedRaceDetail>(`${superRedRaceApiBase}/get`, body)
export const getSuperRedRacePage = (body: ListRequest) =>
  query<ListReply<CampaignCard>>(`${superRedRaceApiBase}/getPage`, body)

export const getVipSprint = (body: CampaignQuery) => query<VipSprintDetail>('/api/mktVipSprint/get', body)
export const getVipSprintPage = (body: ListRequest) => query<ListReply<CampaignCard>>('/api/mktVipSprint/getPage', body)
