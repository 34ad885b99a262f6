import type { AllianceType } from '@/base/platforms'
import { query } from './client'
import type { ListReply, ListRequest } from './lists'

/** An activity of a shopping platform, such as a sales campaign. */
export interface AllianceActivity {
  id?: number | string
  title?: string
  description?: string
  coverImage?: string
  posterUrl?: string
  colorCode?: string
  bgColor?: string
  allianceType?: AllianceType
  originId?: string
  activityUrl?: string
  activityH5Url?: string
  appOriginId?: string
  /** The code of a built-in activity, such as "jdwm". */
  platformType?: string
  activityStartTime?: string | number
  activityEndTime?: string | number
  recommendList?: AllianceActivity[]
  /** Further red packets that the activity's page offers. */
  originIdList?: { imgUrl?: string; originId?: string }[]
}

export const getPageByType = (body: ListRequest) =>
  query<ListReply<AllianceActivity>>('/api/allianceActivity/getPageByType', body)

/** Pages that load their banner with `getConfig` send type 1. */
export const getActivityDetailV2 = (body: { channel: 0; id: number | string | undefined; type?: 1 }) =>
  query<AllianceActivity | null>('/api/allianceActivity/getActivityDetailV2', body)

export const getActivityIdByCode = (body: { activityCode: string }) =>
  query<number | string>('/api/allianceActivity/getActivityIdByCode', body)

export interface LifePageConfig {
  /** The activity's id. */
  id: number | string
  title?: string
  /** The banner. */
  image?: string
  /** The page's background colour. */
  color?: string
  bg?: string
  /** The picture that opens the activity's red packet. */
  iconImage?: string
}

export const getConfig = (body: { route: string }) => query<LifePageConfig[]>('/api/allianceActivity/getConfig', body)
