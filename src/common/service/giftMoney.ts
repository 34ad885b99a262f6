import type { Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { get } from './client'

/** An amount that lowers one product's price for buyers, as often as its promoter has paid for. */
export interface GiftMoneyCampaign {
  /** The same number as `confId`. */
  id?: string | number
  confId?: string | number
  allianceType?: AllianceType
  goodsName?: string
  goodsImg?: string
  /** After the coupon. */
  couponPrice?: Yuan
  originalPrice?: Yuan
  couponAmount?: Yuan
  /** What each buyer receives. */
  perAmount?: Yuan
  /** 0 not begun, 1 running, 2 stopped. */
  status?: number
  createTime?: string
  sendStartTime?: string
  sendEndTime?: string
  /** 1 so many days after it was received, 2 within a time. */
  useTimeKind?: number
  useStartTime?: string
  useEndTime?: string
  useValidDays?: number
  totalCount?: number
  receiveCount?: number
  /** What buyers have spent of it so far. */
  costAmount?: Yuan
  /** For each buyer. */
  receivePerLimit?: number
  /** The least that he has to pay. */
  useThreshold?: Yuan
}

/** With `needTransferLink` also the texts to share. */
export const ljConfDetail = (query: { id: string | number; needTransferLink: boolean }) =>
  get<(GiftMoneyCampaign & { transferLink?: string; transferCommand?: string }) | null>('/api/ljConf/detail', query)
