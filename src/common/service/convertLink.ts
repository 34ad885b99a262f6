import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { type ApiResponse, query } from './client'
import { withoutNulls } from './nullRows'

/** What the param of a conversion is. */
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
  /** Both are copied from the goods item as they are. */
  zgBtCode?: string
  traceCode?: string
  /** The product inside a Douyin live room. */
  productId?: string
}

/** In ms. Nobody waits longer for a link. */
const timeout = 15_000

/** What a platform doesn't have arrives as null, and would end as "null" in a copied text: it is left out. */
export async function platformLinkConversion(body: LinkConversionRequest): Promise<ApiResponse<LinkConversionResult>> {
  const reply = await query<LinkConversionResult>('/api/convertLink/platformLinkConversion', body, {
    timeout,
    needsAuth: body.allianceType ?? '', // Operators' links may name none.
  })
  return { ...reply, data: withoutNulls(reply.data) }
}

/** The link to hand to the platform's app. */
export const convertedLink = (allianceType: string | undefined, { convertedUrl, extraData }: LinkConversionResult): string | undefined =>
  (allianceType === 'TAOBAO' && (extraData?.cpsLongUrl || extraData?.clickUrl)) || convertedUrl

export interface CreateConversionLinkRequest {
  originalText: string
  /** The chosen link forms; none leaves the choice to the gateway. */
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

/** Read authInfo first, then whether everything failed, then textUrl. */
export interface CreateConversionLinkReply {
  platformType?: string[]
  /** Platforms that the user must authorise first; nothing else counts then. */
  authInfo?: AllianceType[]
  successCount?: number
  failCount?: number
  /** Above 0 where everything failed: textUrl is still worth showing. */
  specialFlag?: number
  textUrl?: string
  goodsList?: GoodsItem[]
  activityList?: ConversionActivity[]
  isUseSupperRed?: number
}

export const createConversionLink = (body: CreateConversionLinkRequest) =>
  query<CreateConversionLinkReply>('/api/convertLink/createConversionLink', body, { timeout, isLossTold: true })
