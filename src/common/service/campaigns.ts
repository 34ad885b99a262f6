import { get, query } from './client'
import type { ListAnswer, ListRequest } from './lists'

export interface InviteRule {
  inviteActivityTitle?: string
  /** Both texts hold markup. */
  inviteActivityRuleText?: string
  inviteActivityRiskRuleText?: string
}

export const getInviteRule = () => get<InviteRule>('/api/mktUserInvite/v2/getInviteRule')

/** What all three campaigns have in common. */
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
  /** 1 while it runs. */
  status?: number
  ruleDesc?: string
}

/** One row of a race's ranking. */
export interface CampaignRankItem {
  displayRank?: number
  rankNo?: number
  avatar?: string
  nickname?: string
  /** Fen. */
  estimatedRewardAmount?: number | string
}

/** The user's place in a race. */
export interface RacePlace {
  rankNo?: number
  /** 1 on the leaderboard, 2 below what it asks for, 3 not on it. */
  rankStatus?: number
  /** To the place above, or to the leaderboard; unlike the user's own money not in fen. */
  gapToPrevRank?: number | string
  /** Fen. */
  estimatedRewardAmount?: number | string
}

export interface SalesRaceRewardRule {
  sort?: number
  thresholdValue?: number | string
  /** Of stepped rewards. */
  baseThreshold?: number | string
  stepValue?: number | string
}

export interface SalesRaceDetail extends CampaignDetail, RacePlace {
  /** What is raced on: 0 the count of orders, 1 the sales, 2 the commission. The latter two are money. */
  statType?: number
  statTypeDesc?: string
  orderCount?: number
  /** Both in fen. */
  gmvAmount?: number | string
  commissionAmount?: number | string
  /** 0 for reaching a threshold, 1 by rank, 2 in steps above a base. */
  rewardType?: number
  /** In yuan or orders. */
  rewardRules?: SalesRaceRewardRule[]
  /** Markup. */
  rewardRuleDesc?: string
}

export interface SuperRedRaceDetail extends CampaignDetail, RacePlace {
  displayRank?: number
  /** Red packets that the user has given. */
  giveNum?: number
  /** How many of them were used: 0.12 is 12 %. */
  useRate?: number
  /** As the dictionary PlatformAllianceAuthorization has it. */
  platformCode?: string
}

/** One way to take part: 1 invites, 2 earns, 3 rises a level. */
type SprintPlay = { playType: number }

export interface SprintPlayConfig extends SprintPlay {
  /** 1 a reward for every so many fans, 2 ranges. */
  inviteRewardMode?: number
  /** 1 a reward a period, 2 ranges. */
  incomeRewardMode?: number
  /** 0 orders, 1 sales, 2 commission. */
  incomeStatSource?: number
  incomeStatSourceDesc?: string
  fanSourceDesc?: string
  /** Markup. */
  ruleDescription?: string
}

/** What the user has reached in one play; yuan. */
export interface SprintPlayReward extends SprintPlay {
  inviteCount?: number
  orderCount?: number
  gmvAmount?: number | string
  commissionAmount?: number | string
  upgradeAchieved?: number
  estimatedRewardAmount?: number | string
  finalRewardAmount?: number | string
}

/** Yuan. */
export interface SprintRewardRule extends SprintPlay {
  sort?: number
  thresholdValue?: number | string
  rewardAmount?: number | string
  stepCount?: number
  maxAmount?: number | string
  /** 1 a day, 2 a week, 3 a month. */
  periodType?: number
  periodTypeDesc?: string
  fromLevel?: number
  toLevel?: number
}

export interface VipSprintDetail extends CampaignDetail {
  /** The plays in the order of their tabs. */
  activityTypes?: number[]
  playConfigs?: SprintPlayConfig[]
  playRewards?: SprintPlayReward[]
  rewardRules?: SprintRewardRule[]
}

/** A campaign as the activity centre lists it. */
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
export const getSalesRacePage = (body: ListRequest) => query<ListAnswer<CampaignCard>>('/api/mktSalesRace/getPage', body)

export const superRedRaceApiBase = '/api/mktSuperRedRace'
export const getSuperRedRace = (body: CampaignQuery) => query<SuperRedRaceDetail>(`${superRedRaceApiBase}/get`, body)
export const getSuperRedRacePage = (body: ListRequest) => query<ListAnswer<CampaignCard>>(`${superRedRaceApiBase}/getPage`, body)

export const getVipSprint = (body: CampaignQuery) => query<VipSprintDetail>('/api/mktVipSprint/get', body)
export const getVipSprintPage = (body: ListRequest) => query<ListAnswer<CampaignCard>>('/api/mktVipSprint/getPage', body)
