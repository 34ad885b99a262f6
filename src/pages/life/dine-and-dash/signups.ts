import { BwcSignupState } from '@/base/bwcSignupState'
import { readTime, timeText } from '@/base/times'
import { tabsOf } from '@/common/paging'
import { post, query } from '@/common/service/client'
import type { Sent } from '../lifeDeals'
import type { BwcOrderLink } from './openOrder'
import { bwcCommissionLabel, needsReview, type Refund } from './shops'

/** A time in ms or as a text. */
type Time = number | string | null

export interface BwcSignup extends Refund {
  signupId: number | string
  /** A `BwcSignupState`. */
  state?: Sent
  stateDesc?: string | null
  failReason?: string | null
  /** The `value` of a platform in `platforms.ts`. */
  platform?: Sent
  shopName?: string | null
  shopLogo?: string | null
  /** 1: the meal has to be reviewed, with screenshots. */
  planType?: Sent
  telephone?: string | null
  signupTime?: Time
  placeOrderTime?: Time
  rewardTime?: Time
  orderDeadline?: Time
  reviewDeadline?: Time
  countdownDeadline?: Time
  progress?: { signup?: Time; order?: Time; review?: Time; reward?: Time; finish?: Time } | null
  /** The expected refund, the refund and the reward that were paid out, and the price of the meal. */
  eCommission?: Sent
  actualCommission?: Sent
  rewardAmount?: Sent
  paidAmount?: Sent
  userOrderSn?: Sent
  orderSn?: Sent
  actionButton?: 'go_order' | 'submit_review' | string | null
  actionUrl?: BwcOrderLink | null
}

export const getBwcSignupDetail = (body: { signupId: number | string }) =>
  query<BwcSignup | null>('/api/bwc/signup/detail', body)
/** The app requests this by itself, so a failure shows no toast. */
export const getBwcEarliestSignup = () =>
  query<BwcSignup | null>('/api/bwc/signup/earliest', undefined, { isQuiet: true })
export const getBwcSignupRecords = (body: { tab?: number; page?: number; pageSize?: number }) =>
  query<{ list?: BwcSignup[] | null; total?: number } | null>('/api/bwc/signup/records', body)
export const cancelBwcSignup = (body: { signupId: number | string }) => post('/api/bwc/signup/cancel', body)

export const isIn = ({ state }: BwcSignup, wanted: number): boolean => Number(state) === wanted

export const bwcRecordTabs = tabsOf([1, '进行中'], [2, '已完成'], [3, '已失效'])

/** For each state, the step that the sign-up has reached, counted from 1, and the text of the last card. */
const stateSteps: Readonly<Record<number, { step: number; note: string } | undefined>> = {
  [BwcSignupState.signedUp]: { step: 1, note: '' },
  [BwcSignupState.ordered]: { step: 2, note: '订单跟踪中' },
  [BwcSignupState.inReview]: { step: 3, note: '审核中' },
  [BwcSignupState.refunding]: { step: 4, note: '返现中' },
  [BwcSignupState.paidOut]: { step: 5, note: '奖励已到账' },
}

export const stateLook = (signup: BwcSignup): 'processing' | 'completed' | 'invalid' => {
  if (isIn(signup, BwcSignupState.paidOut)) return 'completed'
  return isIn(signup, BwcSignupState.invalid) ? 'invalid' : 'processing'
}

/** Whether the platform has reported the user's order. */
export const isOrderKnown = ({ state }: BwcSignup): boolean => (stateSteps[Number(state)]?.step ?? 0) > 1

export const maskedNumber = (orderNumber?: Sent): string => {
  const text = String(orderNumber ?? '')
  return text.length > 8 ? `${text.slice(0, 4)}****${text.slice(-4)}` : text
}

const isExpected = ({ eCommission }: BwcSignup): boolean => Number(eCommission) > 0

/** The refund on the card of a record. Empty if nothing is known. */
export function rewardTag(signup: BwcSignup): string {
  const reward = signup.rewardAmount || signup.actualCommission
  if (isIn(signup, BwcSignupState.paidOut)) return reward == null ? '' : `已到账 ${reward}元`
  return isExpected(signup) ? `预估返现 ${signup.eCommission}元` : ''
}
/** The refund on the sign-up's own page. It may differ from the reward that the card of its record shows. */
export function refundText(signup: BwcSignup): string {
  const refund = [signup.actualCommission, signup.rewardAmount].find((amount) => Number(amount) > 0)
  if (isIn(signup, BwcSignupState.paidOut) && refund) return `实际返现 ${refund}元`
  return isExpected(signup) ? `预估返现 ${signup.eCommission}元` : bwcCommissionLabel(signup)
}

const dayAndHour = (time?: Time): string => timeText(time, 'MM-DD HH:mm')

/** The deadline for the user's next step. Empty if there is nothing to do. */
export function deadlineLine(signup: BwcSignup): string {
  const { orderDeadline, reviewDeadline } = signup
  if (isIn(signup, BwcSignupState.signedUp) && readTime(orderDeadline)) return `下单截止：${dayAndHour(orderDeadline)}`
  const mustReview = isIn(signup, BwcSignupState.ordered) && needsReview(signup) && readTime(reviewDeadline)
  return mustReview ? `评价截止：${dayAndHour(reviewDeadline)}` : ''
}

export function progressSteps(
  signup: BwcSignup,
): { name: string; time: string; isDone: boolean; isCurrent: boolean }[] {
  const { progress, signupTime, placeOrderTime } = signup
  const steps = [
    { name: '报名', time: progress?.signup || signupTime },
    { name: '下单', time: progress?.order || placeOrderTime },
    { name: '待审核', time: progress?.review },
    { name: '返现', time: progress?.reward },
    { name: '完成', time: progress?.finish },
  ]
  const current = stateSteps[Number(signup.state)]?.step ?? 0
  return steps.map(({ name, time }, index) => ({
    name,
    time: dayAndHour(time),
    isDone: index < current || (isIn(signup, BwcSignupState.invalid) && Boolean(readTime(time))),
    isCurrent: index + 1 === current,
  }))
}

/** The text of the last card's button, and whether it opens the review. Undefined if there is no button. */
export function lastButton(signup: BwcSignup): { text: string; isReview?: boolean } | undefined {
  if (signup.actionButton === 'submit_review')
    return signup.actionUrl ? { text: '去评价', isReview: true } : { text: '待评价' }
  const text = isIn(signup, BwcSignupState.invalid)
    ? signup.failReason || '已失效'
    : stateSteps[Number(signup.state)]?.note
  return text ? { text } : undefined
}
