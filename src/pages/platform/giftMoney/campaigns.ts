import type { Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { movesBalance } from '@/common/service/balance'
import { get, post, query } from '@/common/service/client'
import type { GiftMoneyCampaign } from '@/common/service/giftMoney'
import type { ListAnswer, ListRequest } from '@/common/service/lists'

/** `show`: gift money of that platform is offered. */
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
  /** 1 so many days after it was received, 2 within a time. */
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
/** Pays for the campaign at once. A lost connection is its caller's to tell: the client's own words would invite a second one. */
export const ljConfCreate = (body: GiftMoneyCreateRequest) =>
  movesBalance(post<{ confId?: number | string } | null>('/api/ljConf/create', body, { isLossTold: true }))

export const ljConfQueryEffect = (body: ListRequest) => query<ListAnswer<GiftMoneyCampaign>>('/api/ljConf/queryEffect', body)

/** What nobody has received goes back to the gift-money balance. */
export const ljConfStop = (body: { confId: number | string }) => movesBalance(post('/api/ljConf/stop', body, { isLossTold: true }))
