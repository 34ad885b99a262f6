import type { Yuan } from '@/base/goodsItem'
import { withNumbers } from '@/base/numbers'
import type { AllianceType } from '@/base/platforms'
import { post, query } from '@/common/service/client'
import { type ListReply, type ListRequest, withRows } from '@/common/service/lists'

/** A time in any of the formats that the gateway sends. `timeText` can read all of them. */
export type OrderTime = string | number | null

/** Whose orders a list contains. `ownOnly` replaces the other two while `orderFlag` is on. */
export const orderTypes = { own: 1, team: 2, ownOnly: 3 } as const
export type OrderType = (typeof orderTypes)[keyof typeof orderTypes]

export const orderStatuses = { received: 0, paid: 1, invalid: 2 } as const
export const commissionStatuses = { open: 0, settled: 1, invalid: 2 } as const
export const activityTypes = { ordinary: 0, superSubsidy: 1, freeForNewUsers: 2, withoutSubsidy: 3 } as const

/** Whether a rights-protection case is about a part of the order or about all of it. */
export const caseStatuses = { partial: 0, complete: 1 } as const
export interface RightsProtectionCase {
  /** One of `caseStatuses`. */
  status?: number
  createTime?: OrderTime
}

/** An order, as the gateway returns it for lists and for the detail page. */
export interface OrderInfo {
  orderMainId?: number | string
  /** The order number on the platform. */
  orderNo?: string
  /** A `PlatformType`. 20 is a dine-and-dash order. */
  allianceTypeCode?: number | string
  alliancePlatform?: AllianceType
  goodsTitle?: string
  goodsLogo?: string
  originGoodsId?: string
  /** 1 if the goods of the order are kept private. */
  orderPrivacy?: number
  payment?: Yuan
  /** The commission. It is an estimate until it is settled. */
  estimatedMoney?: Yuan
  hasSubsidy?: boolean
  subsidyMoney?: Yuan
  /** One of `orderStatuses`. */
  status?: number
  /** One of `commissionStatuses`. */
  commissionStatus?: number
  /** The `BwcSignupState` of a dine-and-dash order. */
  bwcState?: number
  /** One of `activityTypes`. */
  activityType?: number
  paymentTime?: OrderTime
  receiptTime?: OrderTime
  expirationTime?: OrderTime
  settlementTime?: OrderTime
  accountArrivalTime?: OrderTime
  tagInfoList?: { tagName?: string }[] | null
  /** A style for each of the tags. */
  tagClass?: string
  /** The rule that the order violates. */
  reason?: string
  /** Whether the buyer compared prices before ordering. */
  isCompetition?: boolean
  /** The picture of the team member who placed the order. `nickname` is their name. */
  avatar?: string
  nickname?: string
  invalidReasonCode?: number
  rightsProtectionStatus?: number
  rightsProtectionDetail?: RightsProtectionCase[] | null
  /** The amount that the user still receives after a rights-protection case. */
  reserveAmount?: Yuan
  /** Whether this is the user's own order or one of their team. Lists add it when they open the detail page. */
  type?: OrderType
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

/** Converts the codes and switches of an order to numbers, because the gateway may send them as strings. */
export const orderOf = (sent: OrderInfo): OrderInfo => {
  const order = withNumbers(sent, codes)
  const cases = order.rightsProtectionDetail?.map((one) => withNumbers(one, ['status']))
  return cases ? { ...order, rightsProtectionDetail: cases } : order
}

export const getOrderPage = async (body: ListRequest) =>
  withRows(await query<ListReply<OrderInfo> | null>('/api/order/getPage', body), orderOf)

export async function getOrderDetail({ orderMainId, allianceTypeCode, type }: OrderInfo) {
  const reply = await query<OrderInfo | null>('/api/order/getDetail', { orderMainId, allianceTypeCode, type })
  return { ...reply, data: reply.data && orderOf(reply.data) }
}

export interface RecoveryResult {
  /** Whether the order now belongs to the user. */
  find?: boolean
  /** Why it doesn't: 1 if there is no such order, 2 if the number wasn't recognised. */
  exitDb?: number
}

/** The "%20" is no mistake: the gateway only knows this path with a space at its end. */
export const recoverOrder = (orderNo: string) =>
  post<RecoveryResult | null>('/api/orderRecoveryRecord/orderRecovery%20', { orderNo })
