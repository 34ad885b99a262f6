import type { AllianceType } from '@/base/platforms'
import { timeText } from '@/base/times'
import type { OrderInfo, OrderTime } from './orderRequests'
import { isPaidOut, isPrivate, orderCommissionTexts, type StatusCard, yuan } from './orderStates'

/** Parses the order that a list has passed to the detail page. */
export function orderFrom(param: string | undefined): OrderInfo | undefined {
  try {
    const order: unknown = JSON.parse(param ?? '')
    return order instanceof Object ? order : undefined
  } catch {
    return undefined
  }
}

const openPlatforms: (AllianceType | undefined)[] = ['TAOBAO', 'JD', 'PDD', 'DOUYIN', 'VIP', 'KUAISHOU', 'SUNING']

/** Whether the app can open a page for the goods of the order. */
export const hasGoodsPage = (order: OrderInfo): boolean =>
  openPlatforms.includes(order.alliancePlatform) && Boolean(order.originGoodsId) && !isPrivate(order)

/** One line of a card. */
export interface Fact {
  title: string
  value: string
  color?: string
}

const red = 'var(--price)'
const time = (value: OrderTime | undefined): string => timeText(value, 'YYYY/MM/DD HH:mm')
const withValues = (facts: Fact[]): Fact[] => facts.filter(({ value }) => value)

export const earningFacts = (order: OrderInfo, card: StatusCard | undefined): Fact[] =>
  withValues([
    { title: '佣金结算状态', value: orderCommissionTexts[order.commissionStatus ?? -1] ?? '', color: card?.color },
    { title: isPaidOut(order) ? '收益金额' : '预估收益', value: yuan(order.estimatedMoney) },
    { title: '到账时间', value: time(order.accountArrivalTime) },
  ])

export const orderFacts = (order: OrderInfo, card: StatusCard | undefined): Fact[] =>
  withValues([
    { title: '平台订单号', value: order.orderNo ?? '' },
    { title: '支付时间', value: time(order.paymentTime) },
    { title: '失效时间', value: time(order.expirationTime), color: red },
    { title: '收货时间', value: time(order.receiptTime) },
    { title: '结算时间', value: isPaidOut(order) ? time(order.settlementTime) : '' },
    { title: '维权时间', value: time(order.rightsProtectionDetail?.[0]?.createTime), color: red },
    { title: '订单状态', value: card?.label ?? '', color: card?.color },
  ])

export const caseFacts = (createTime: OrderTime | undefined, reason: string): Fact[] =>
  withValues([
    { title: '维权原因', value: reason },
    { title: '维权时间', value: time(createTime) },
  ])
