import type { Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { withBalanceUpdate } from '@/common/service/balance'
import { get, post, query } from '@/common/service/client'
import type { GiftMoneyCampaign } from '@/common/service/giftMoney'
import type { ListReply, ListRequest } from '@/common/service/lists'

/** `show`: whether gift money is offered for the platform. */
export type PlatformShowConfig = Partial<Record<AllianceType, { show?: number | string }>>
export const platformShowConfig = () => get<PlatformShowConfig>('/api/ljConf/platformShowConfig')

export interface GiftMoneyCreateRequest {
  couponTitle: string
  goodsId: string
  goodsName: string
  goodsImg: string
  goodsUrl: string
  originalPrice: number
  couponPrice: number
  sendStartTime: string
  sendEndTime: string
  /** 1: usable for `useValidDays` days after a buyer has received it, 2: usable from `useStartTime` to `useEndTime`. */
  useTimeKind: 1 | 2
  useStartTime?: string
  useEndTime?: string
  useValidDays?: number
  perAmount: number
  totalCount: number
  commission?: Yuan
  commissionRate?: Yuan
  allianceType: string
  receivePerLimit?: number
  useThreshold?: number
}
/**
 * Creates a campaign and pays for it immediately. The caller must report a lost connection: the request client's own
 * message would invite the user to create a second campaign.
 */
export const ljConfCreate = (body: GiftMoneyCreateRequest) =>
  withBalanceUpdate(
    post<{ confId?: number | string } | null>('/api/ljConf/create', body, { handlesNetworkError: true }),
  )

export const ljConfQueryEffect = (body: ListRequest) =>
  query<ListReply<GiftMoneyCampaign>>('/api/ljConf/queryEffect', body)

/** Stops a campaign. The gift money that nobody has received returns to the user's gift-money balance. */
export const ljConfStop = (body: { confId: number | string }) =>
  withBalanceUpdate(post('/api/ljConf/stop', body, { handlesNetworkError: true }))
