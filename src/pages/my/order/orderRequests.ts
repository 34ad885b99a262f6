import type { Yuan } from '@/base/goodsItem'
import { withNumbers } from '@/base/numbers'
import type { AllianceType } from '@/base/platforms'
import { post, query } from '@/common/service/client'
import { type ListAnswer, type ListRequest, withRows } from '@/common/service/lists'

/** A time in any of the formats that the gateway sends. `timeText` can read all of them. */
export type OrderTime = string | number | null

export interface RightsProtectionCase {
  /** 0 if the case is about a part of the order, 1 if it is about all of it. */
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
  /** 0 received, 1 paid, 2 invalid. */
  status?: number
  /** 0 open, 1 settled, 2 invalid. */
  commissionStatus?: number
  /** The state of a dine-and-dash order. */
  bwcState?: number
  /** 0 ordinary, 1 super subsidy, 2 free goods for new users. For 3, no subsidy is shown. */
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
  /** 1 for the user's own order, 2 for one of their team. Lists add it when they open the detail page. */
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

/** Converts the codes and switches of an order to numbers, because the gateway may send them as strings. */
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
  /** Whether the order now belongs to the user. */
  find?: boolean
  /** Why it doesn't: 1 if there is no such order, 2 if the number wasn't recognised. */
  exitDb?: number
}

/** The "%20" is no mistake: the gateway only knows this path with a space at its end. */
export const recoverOrder = (orderNo: string) => post<RecoveryResult | null>('/api/orderRecoveryRecord/orderRecovery%20', { orderNo })
