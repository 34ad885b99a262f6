import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { withoutNulls } from './cleanResponse'
import { type ApiResponse, query } from './client'

/** What kind of value the `param` of a conversion is. */
export const paramTypes = {
  goods: 0,
  activity: 1,
  taobaoVenueLink: 2,
  liveRoom: 4,
  taobaoLiveText: 5,
  douyinProduct: 6,
} as const
export type ParamType = (typeof paramTypes)[keyof typeof paramTypes]

export interface LinkConversionRequest {
  allianceType: AllianceType
  param: string
  paramType: ParamType
  /** Both are copied unchanged from the goods item. */
  zgBtCode?: string
  traceCode?: string
  /** The product inside a Douyin live room. */
  productId?: string
}

/** In ms. Users don't wait longer for a link. */
const timeout = 15_000

/**
 * Requests the user's own link. Fields that the platform doesn't have are null: they are removed, or copied
 * texts would contain "null".
 */
export async function platformLinkConversion(body: LinkConversionRequest): Promise<ApiResponse<LinkConversionResult>> {
  const reply = await query<LinkConversionResult>('/api/convertLink/platformLinkConversion', body, {
    timeout,
    needsAuth: body.allianceType ?? '', // Links from operators may have no platform.
  })
  return { ...reply, data: withoutNulls(reply.data) }
}

export interface LinkChoice {
  allianceType?: string
  taobaoLink?: 'long' | 'click'
}

/**
 * Returns the link to open in the platform's app. Taobao sends up to three links to the same target, and it is intended
 * that not all places open the same one: purchases and the operators' jumps open the long link, cards of activities and
 * materials the link for clicks, and everything else, such as daily reports, opens `convertedUrl`.
 */
export function convertedLink(
  { convertedUrl, extraData }: LinkConversionResult,
  { allianceType, taobaoLink }: LinkChoice = {},
): string | undefined {
  if (allianceType !== 'TAOBAO' || !taobaoLink) return convertedUrl
  const longLink = taobaoLink === 'long' ? extraData?.cpsLongUrl : undefined
  return longLink || extraData?.clickUrl || convertedUrl
}

export interface CreateConversionLinkRequest {
  originalText: string
  /** The chosen link formats. If there are none, the gateway chooses. */
  type?: number[]
  tbSuperRed?: 0 | 1
  scene?: 'LJ_CREATE'
}

export interface ConversionActivity {
  activityId: number | string
  activityImage?: string
  activityName?: string
  activityDesc?: string
  startTime?: string | number
  endTime?: string | number
}

/** Check `authInfo` first, then whether everything failed, and then read `textUrl`. */
export interface CreateConversionLinkReply {
  platformType?: string[]
  /** Platforms that the user must authorise first. If there are any, ignore the other fields. */
  authInfo?: AllianceType[]
  successCount?: number
  failCount?: number
  /** If it is above 0, show `textUrl` even if everything failed. */
  specialFlag?: number
  textUrl?: string
  goodsList?: GoodsItem[]
  activityList?: ConversionActivity[]
  isUseSupperRed?: number
}

export const createConversionLink = (body: CreateConversionLinkRequest) =>
  query<CreateConversionLinkReply>('/api/convertLink/createConversionLink', body, {
    timeout,
    handlesNetworkError: true,
  })
