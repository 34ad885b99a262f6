import type { Yuan } from '@/base/goodsItem'
import { withNumbers } from '@/base/numbers'
import type { AllianceType } from '@/base/platforms'
import { post, query } from '@/common/service/client'
import { type ListAnswer, type ListRequest, withRows } from '@/common/service/lists'

/** As the gateway sends it; `timeText` reads it. */
export type OrderTime = string | number | null

export interface RightsProtectionCase {
  /** 0: a part of the order, 1: all of it. */
  status?: number
  createTime?: OrderTime
}

/** One order, as lists and the detail give it. */
export interface OrderInfo {
  orderMainId?: number | string
  /** The platform's own number. */
  orderNo?: string
  /** A `PlatformType`; 20 is a dine-and-dash order. */
  allianceTypeCode?: number | string
  alliancePlatform?: AllianceType
  goodsTitle?: string
  goodsLogo?: string
  originGoodsId?: string
  /** 1: the platform keeps to itself what was bought. */
  orderPrivacy?: number
  payment?: Yuan
  /** The commission: an estimate until it is settled. */
  estimatedMoney?: Yuan
  hasSubsidy?: boolean
  subsidyMoney?: Yuan
  /** 0 received, 1 paid, 2 invalid. */
  status?: number
  /** 0 open, 1 settled, 2 invalid. */
  commissionStatus?: number
  /** Of a dine-and-dash order. */
  bwcState?: number
  /** 0 ordinary, 1 super subsidy, 2 bought for nothing by a new user. */
  activityType?: number
  paymentTime?: OrderTime
  receiptTime?: OrderTime
  expirationTime?: OrderTime
  settlementTime?: OrderTime
  accountArrivalTime?: OrderTime
  tagInfoList?: { tagName?: string }[] | null
  /** A style for each of the tags. */
  tagClass?: string
  /** Which rule the order breaks. */
  reason?: string
  /** The buyer had compared prices first. */
  isCompetition?: boolean
  /** The member of the team who has bought. */
  avatar?: string
  nickname?: string
  invalidReasonCode?: number
  rightsProtectionStatus?: number
  rightsProtectionDetail?: RightsProtectionCase[] | null
  /** What arrives after a rights-protection case. */
  reserveAmount?: Yuan
  /** 1 the user's own, 2 the team's: lists add it when they open the detail. */
  type?: number
}

const codes = [
  'status',
  'commissionStatus',
  'bwcState',
  'activityType',
  'orderPrivacy',
  'hasSubsidy',
  'isCompetition',
  'invalidReasonCode',
] as const satisfies (keyof OrderInfo)[]

/** Its codes and switches may arrive as text. */
export const orderOf = (sent: OrderInfo): OrderInfo => {
  const order = withNumbers(sent, codes)
  const cases = order.rightsProtectionDetail?.map((one) => withNumbers(one, ['status']))
  return cases ? { ...order, rightsProtectionDetail: cases } : order
}

export const getOrderPage = async (body: ListRequest) =>
  withRows(await query<ListAnswer<OrderInfo> | null>('/api/order/getPage', body), orderOf)

export async function getOrderDetail({ orderMainId, allianceTypeCode, type }: OrderInfo) {
  const reply = await query<OrderInfo | null>('/api/order/getDetail', { orderMainId, allianceTypeCode, type })
  return { ...reply, data: reply.data && orderOf(reply.data) }
}

export interface RecoveryResult {
  /** The order is the user's now. */
  find?: boolean
  /** Why it isn't: 1 there is none, 2 it wasn't recognised. */
  exitDb?: number
}

/** The gateway knows this path only with a blank at its end. */
export const recoverOrder = (orderNo: string) => post<RecoveryResult | null>('/api/orderRecoveryRecord/orderRecovery%20', { orderNo })
