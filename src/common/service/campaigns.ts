import { get, post } from './client'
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

interface CampaignQuery {
  activityId: number | string
}

export const getSalesRace = <Detail extends CampaignDetail>(body: CampaignQuery) => post<Detail>('/api/mktSalesRace/get', body)
export const getSalesRacePage = (body: ListRequest) => post<ListAnswer<CampaignCard>>('/api/mktSalesRace/getPage', body)

export const superRedRaceApiBase = '/api/mktSuperRedRace'
export const getSuperRedRace = <Detail extends CampaignDetail>(body: CampaignQuery) => post<Detail>(`${superRedRaceApiBase}/get`, body)
export const getSuperRedRacePage = (body: ListRequest) => post<ListAnswer<CampaignCard>>(`${superRedRaceApiBase}/getPage`, body)

export const getVipSprint = <Detail extends CampaignDetail>(body: CampaignQuery) => post<Detail>('/api/mktVipSprint/get', body)
export const getVipSprintPage = (body: ListRequest) => post<ListAnswer<CampaignCard>>('/api/mktVipSprint/getPage', body)
