import { readTime, timeText } from '@/base/times'
import { post, query } from '@/common/service/client'
import type { BwcOrderLink } from './openOrder'
import { type Amount, bwcCommissionLabel, needsReview, type Refund } from './shops'

/** In ms, or as a text. */
type Time = number | string | null

export interface BwcSignup extends Refund {
  signupId: number | string
  /** A `BwcSignupState`. */
  state?: Amount
  stateDesc?: string | null
  failReason?: string | null
  /** 1 Meituan, 2 Taobao flash-buy. */
  platform?: Amount
  shopName?: string | null
  shopLogo?: string | null
  /** 1: the meal has to be reviewed, with screenshots. */
  planType?: Amount
  telephone?: string | null
  signupTime?: Time
  placeOrderTime?: Time
  rewardTime?: Time
  orderDeadline?: Time
  reviewDeadline?: Time
  countdownDeadline?: Time
  progress?: { signup?: Time; order?: Time; review?: Time; reward?: Time; finish?: Time } | null
  /** What is expected back, what has come, and what the meal has cost. */
  eCommission?: Amount
  actualCommission?: Amount
  rewardAmount?: Amount
  paidAmount?: Amount
  userOrderSn?: Amount
  orderSn?: Amount
  actionButton?: 'go_order' | 'submit_review' | string | null
  actionUrl?: BwcOrderLink | null
}

export const getBwcSignupDetail = (body: { signupId: number | string }) => query<BwcSignup | null>('/api/bwc/signup/detail', body)
/** The user doesn't ask for it: he hears of no failure. */
export const getBwcEarliestSignup = () => query<BwcSignup | null>('/api/bwc/signup/earliest', undefined, { isQuiet: true })
export const getBwcSignupRecords = (body: { tab?: number; page?: number; pageSize?: number }) =>
  query<{ list?: BwcSignup[] | null; total?: number } | null>('/api/bwc/signup/records', body)
export const cancelBwcSignup = (body: { signupId: number | string }) => post('/api/bwc/signup/cancel', body)

export const BwcSignupState = { signedUp: 10, ordered: 20, inReview: 30, refunding: 40, paidOut: 50, invalid: 90 } as const
export const isIn = ({ state }: BwcSignup, wanted: number): boolean => Number(state) === wanted

export const bwcRecordTabs = [
  { key: 1, name: '进行中' },
  { key: 2, name: '已完成' },
  { key: 3, name: '已失效' },
]

/** The step of the programme that a state has reached, from 1, and what its last card says. */
const courses: Readonly<Record<number, { step: number; note: string } | undefined>> = {
  10: { step: 1, note: '' },
  20: { step: 2, note: '订单跟踪中' },
  30: { step: 3, note: '审核中' },
  40: { step: 4, note: '返现中' },
  50: { step: 5, note: '奖励已到账' },
}

export const stateLook = (signup: BwcSignup): 'processing' | 'completed' | 'invalid' => {
  if (isIn(signup, BwcSignupState.paidOut)) return 'completed'
  return isIn(signup, BwcSignupState.invalid) ? 'invalid' : 'processing'
}

/** An order has been placed, and the platform has told of it. */
export const isOrderKnown = ({ state }: BwcSignup): boolean => (courses[Number(state)]?.step ?? 0) > 1

export const platformOf = ({ platform }: BwcSignup): { name: string; icon?: string } => {
  if (Number(platform) === 1) return { name: '美团', icon: '/static/images/life/grid_2.png' }
  return Number(platform) === 2 ? { name: '淘宝闪购', icon: '/static/images/life/tbsg.png' } : { name: '' }
}

export const maskedNumber = (orderNumber?: Amount): string => {
  const text = String(orderNumber ?? '')
  return text.length > 8 ? `${text.slice(0, 4)}****${text.slice(-4)}` : text
}

const isExpected = ({ eCommission }: BwcSignup): boolean => Number(eCommission) > 0

/** On the card of a record; empty where nothing is known. */
export function rewardTag(signup: BwcSignup): string {
  const reward = signup.rewardAmount || signup.actualCommission
  if (isIn(signup, BwcSignupState.paidOut)) return reward == null ? '' : `已到账 ${reward}元`
  return isExpected(signup) ? `预估返现 ${signup.eCommission}元` : ''
}
/** On the sign-up's own page: the refund itself, which may differ from the reward that its record names. */
export function refundText(signup: BwcSignup): string {
  const refund = [signup.actualCommission, signup.rewardAmount].find((amount) => Number(amount) > 0)
  if (isIn(signup, BwcSignupState.paidOut) && refund) return `实际返现 ${refund}元`
  return isExpected(signup) ? `预估返现 ${signup.eCommission}元` : bwcCommissionLabel(signup)
}

const dayAndHour = (time?: Time): string => timeText(time, 'MM-DD HH:mm')

/** Until when the user has to act; empty where he needn't. */
export function deadlineLine(signup: BwcSignup): string {
  const { orderDeadline, reviewDeadline } = signup
  if (isIn(signup, BwcSignupState.signedUp) && readTime(orderDeadline)) return `下单截止：${dayAndHour(orderDeadline)}`
  const mustReview = isIn(signup, BwcSignupState.ordered) && needsReview(signup) && readTime(reviewDeadline)
  return mustReview ? `评价截止：${dayAndHour(reviewDeadline)}` : ''
}

export function progressSteps(signup: BwcSignup): { name: string; time: string; isDone: boolean; isCurrent: boolean }[] {
  const { progress, signupTime, placeOrderTime } = signup
  const steps = [
    { name: '报名', time: progress?.signup || signupTime },
    { name: '下单', time: progress?.order || placeOrderTime },
    { name: '待审核', time: progress?.review },
    { name: '返现', time: progress?.reward },
    { name: '完成', time: progress?.finish },
  ]
  const current = courses[Number(signup.state)]?.step ?? 0
  return steps.map(({ name, time }, place) => ({
    name,
    time: dayAndHour(time),
    isDone: place < current || (isIn(signup, BwcSignupState.invalid) && Boolean(readTime(time))),
    isCurrent: place + 1 === current,
  }))
}

/** The last card's button: what it reads, and whether it leads to the review. Nothing where there is none. */
export function lastButton(signup: BwcSignup): { text: string; isReview?: boolean } | undefined {
  if (signup.actionButton === 'submit_review') return signup.actionUrl ? { text: '去评价', isReview: true } : { text: '待评价' }
  const text = isIn(signup, BwcSignupState.invalid) ? signup.failReason || '已失效' : courses[Number(signup.state)]?.note
  return text ? { text } : undefined
}
