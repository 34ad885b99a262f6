import type { Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { get } from './client'

/** A discount on one product that its promoter pays for. A limited number of buyers can receive it. */
export interface GiftMoneyCampaign {
  /** Has the same value as `confId`. */
  id?: string | number
  confId?: string | number
  allianceType?: AllianceType
  goodsName?: string
  goodsImg?: string
  /** The price after the coupon. */
  couponPrice?: Yuan
  originalPrice?: Yuan
  couponAmount?: Yuan
  /** The discount that each buyer receives. */
  perAmount?: Yuan
  /** 0: not started; 1: running; 2: stopped. */
  status?: number
  createTime?: string
  sendStartTime?: string
  sendEndTime?: string
  /**
   * 1: can be used for `useValidDays` days after it was received; 2: can be used from `useStartTime` to `useEndTime`.
   */
  useTimeKind?: number
  useStartTime?: string
  useEndTime?: string
  useValidDays?: number
  totalCount?: number
  receiveCount?: number
  /** The amount that buyers have used so far. */
  costAmount?: Yuan
  /** How often one buyer can receive it. */
  receivePerLimit?: number
  /** The minimum amount that a buyer has to pay to use it. */
  useThreshold?: Yuan
}

/** With `needTransferLink`, the response also contains the link and the command to share. */
export const ljConfDetail = (query: { id: string | number; needTransferLink: boolean }) =>
  get<(GiftMoneyCampaign & { transferLink?: string; transferCommand?: string }) | null>('/api/ljConf/detail', query)
