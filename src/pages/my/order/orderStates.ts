import { BwcSignupState } from '@/base/bwcSignupState'
import { asSent, toDecimal } from '@/base/numbers'
import { caseStatuses, commissionStatuses, type OrderInfo, orderStatuses } from './orderRequests'

/** The texts for the values of a status code. */
type Texts = Readonly<Record<number, string | undefined>>
export interface ColouredText {
  label: string
  color: string
}

const dineAndDash = 20
export const isDineAndDash = ({ allianceTypeCode }: OrderInfo): boolean => Number(allianceTypeCode) === dineAndDash

export const orderCommissionTexts: Texts = {
  [commissionStatuses.open]: '未结算',
  [commissionStatuses.settled]: '已结算',
  [commissionStatuses.invalid]: '已失效',
}

const paid = { label: '已付款', color: '#FD424A' }
const received = { label: '已收货', color: '#3876F7' }
const settled = { label: '已结算', color: '#FD9425' }
const invalid = { label: '已失效', color: '#888' }

const dineAndDashLabels: Readonly<Record<number, ColouredText | undefined>> = {
  [BwcSignupState.ordered]: paid,
  [BwcSignupState.inReview]: paid,
  [BwcSignupState.refunding]: received,
  [BwcSignupState.paidOut]: received,
  [BwcSignupState.invalid]: invalid,
}

/** Whether the user keeps private what they have bought. */
export const isPrivate = ({ orderPrivacy }: OrderInfo): boolean => orderPrivacy === 1
export const titleOf = (order: OrderInfo): string =>
  isPrivate(order) ? '订单已开启隐私保护' : (order.goodsTitle ?? '')

/** Returns the status at the top of an order card. */
export function orderCardStatus(order: OrderInfo): ColouredText {
  const { status, commissionStatus, bwcState } = order
  const isSettled = commissionStatus === commissionStatuses.settled
  const dineAndDashLabel = isDineAndDash(order) ? dineAndDashLabels[bwcState ?? -1] : undefined
  if (dineAndDashLabel) return isSettled && bwcState === BwcSignupState.paidOut ? settled : dineAndDashLabel
  switch (status) {
    case orderStatuses.received:
      return isSettled ? settled : received
    case orderStatuses.paid:
      return paid
    case orderStatuses.invalid:
      return invalid
    default:
      return { label: '', color: isSettled ? settled.color : invalid.color }
  }
}

export function orderSubsidyStatus({ status, commissionStatus }: OrderInfo): ColouredText {
  const isSettled = commissionStatus === commissionStatuses.settled
  const isWaiting = status === orderStatuses.paid || (status === orderStatuses.received && !isSettled)
  if (isWaiting) return { label: '待补贴', color: '#FF8400' }
  if (status === orderStatuses.invalid || commissionStatus === commissionStatuses.invalid)
    return { label: '补贴失败', color: '#555' }
  return isSettled ? { label: '补贴成功', color: '#FD424A' } : { label: '待补贴', color: '#555' }
}

export const hasCommissionBoost = ({ tagInfoList, estimatedMoney }: OrderInfo): boolean =>
  Boolean(tagInfoList?.some(({ tagName }) => tagName === '超U佣金膨胀') && toDecimal(estimatedMoney)?.gt(0))

/** Whether the commission of the order has been added to the user's balance. */
export const isPaidOut = ({ status, commissionStatus }: OrderInfo): boolean =>
  status === orderStatuses.received && commissionStatus === commissionStatuses.settled

export interface StatusCard extends ColouredText {
  text: string
  /** Plain text, which can have several lines. */
  description: string
  /** The number of the icon. `background` is the number of the background picture. */
  icon: number
  background: number
}

const green = { background: 1, color: '#0AD371' }
const blue = { background: 2, color: '#0084FF' }
const red = { background: 3, color: '#FD424A' }

/** Returns the status card at the top of the detail page. Undefined for a status that has no card. */
export function orderStatusCard(order: OrderInfo, invalidReason: string): StatusCard | undefined {
  const { status, estimatedMoney, rightsProtectionDetail } = order
  if (isPaidOut(order)) {
    const text = `收益已到账¥${estimatedMoney ?? ''}`
    return { label: '已结算', text, description: '您的收益已成功结算到账户余额，随时可以提现', icon: 3, ...green }
  }
  if (status === orderStatuses.received) {
    const description = '收益已核算，结算后将自动到账，\n届时可前往余额查看'
    return { label: '已收货', text: '已确认收货，等待收益结算', description, icon: 2, ...blue }
  }
  if (status === orderStatuses.paid) {
    const description = '确认收货后，我们会自动为你跟进收益进度，请耐心等待哦'
    return { label: '已付款', text: '订单已记录，收益正在路上～', description, icon: 1, ...blue }
  }
  if (status !== orderStatuses.invalid) return
  const firstCase = rightsProtectionDetail?.[0]
  if (!firstCase) {
    const description = invalidReason && `原因：${invalidReason}`
    return { label: '已失效', text: '该订单已失效，收益不可获得', description, icon: 4, ...red }
  }
  if (firstCase.status === caseStatuses.partial) {
    return {
      label: '已维权-部分维权',
      text: '订单维权，部分收益已失效',
      description: '收益金额已按实际成交重新计算',
      icon: 5,
      ...red,
    }
  }
  if (firstCase.status === caseStatuses.complete)
    return { label: '已维权', text: '订单维权，收益已失效', description: '', icon: 5, ...red }
}

/** Formats an amount with the decimals that the gateway has sent: "¥12.5". */
export const yuan = (amount: unknown): string => `¥${asSent(amount)}`
