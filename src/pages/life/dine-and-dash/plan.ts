import { isFilled } from '@/base/isFilled'
import { timeText } from '@/base/times'
import { query } from '@/common/service/client'
import type { Sent } from '../lifeDeals'
import { byPhoneClock } from './gatewayClock'
import { bwcPlatformName, type PlatformNames } from './platforms'
import { type BwcPlan, hasPlaces, mapPosition, needsReview } from './shops'

export interface BwcPlanInfo extends PlatformNames {
  name?: string | null
  logo?: string | null
  distance?: string | null
  buttonStatus?: string | null
  /** The user's own sign-up at this shop, which may be for another plan. */
  localSignup?: { signupId?: number | string | null; planId?: number | string | null } | null
  /** HTML. */
  rule?: string | null
  limitBuyCh?: string | null
  plan?: PlanInDetail | null
}
export interface PlanInDetail extends BwcPlan {
  planTypeCh?: string | null
  planTypeDescCh?: string | null
  specialContent?: string | null
  /** The gateway's current time in Unix seconds. */
  serverTime?: Sent
}

export const getBwcPlanInfo = (planId: string) =>
  query<BwcPlanInfo | null>('/api/bwc/plan/info', { planId, ...mapPosition() })

const buttonTexts: Readonly<Record<string, string | undefined>> = {
  signed: '查看报名',
  daily_limit: '今日已达上限',
  sold_out: '已抢完',
}

function buttonState({ buttonStatus, localSignup, plan }: BwcPlanInfo): string {
  // The user may have signed up for another plan of the shop.
  const signedPlan = buttonStatus === 'signed' ? localSignup?.planId : undefined
  const isOtherPlan = Boolean(signedPlan) && String(signedPlan) !== String(plan?.planId)
  if (buttonStatus && !isOtherPlan) return buttonStatus
  return plan && hasPlaces(plan) ? 'can_sign' : 'sold_out'
}

export function planButton(info: BwcPlanInfo): { state: string; text: string; isOff: boolean } {
  const state = buttonState(info)
  return { state, text: buttonTexts[state] ?? '立即报名', isOff: state !== 'can_sign' && state !== 'signed' }
}

/** How much of the bar is filled, in percent. If the number of places is known, the bar never looks empty. */
export function takenWidth({ restStock, totalStock }: BwcPlan): number {
  if (!isFilled(restStock)) return 0
  const total = Number(totalStock) || 0
  if (!total) return 60
  return Math.min(Math.max(((total - Number(restStock)) / total) * 100, 8), 100)
}

const dayAndTime = (seconds: Sent): string => timeText(Number(seconds) * 1000, 'M月D日 HH:mm')

/** Returns a text such as "5月1日 10:00 至 5月31日 21:30". */
export const activityTime = ({ startTime, endTime }: BwcPlan): string =>
  startTime && endTime ? `${dayAndTime(startTime)} 至 ${dayAndTime(endTime)}` : ''

/** When the sign-up ends, by the phone's clock. */
export const signupEnd = ({ endTime }: BwcPlan): number => byPhoneClock(Number(endTime) * 1000)

export function flowSteps(info: BwcPlanInfo): string[] {
  const start = [
    '活动报名',
    `前往【${bwcPlatformName(info) || '外卖平台'}】领取外卖红包`,
    '领红包成功，返回栗舟，点击【去店下单】',
  ]
  if (!info.plan || !needsReview(info.plan)) return [...start, '完成订单后，等待官方返现']
  return [...start, '订单收货后，按活动要求完成用餐评价并提交截图反馈', '待平台审核评价内容，审核通过后，获得佣金']
}

/** Removes the gaps that editors leave between paragraphs. */
export const tidyRules = (html: string): string =>
  html
    .replace(/\s+/g, ' ')
    .replace(/(<\/p>)(?:\s*<br\s*\/?>)+/gi, '$1')
    .replace(/<br\s*\/?>(?:\s*<br\s*\/?>)+/gi, '<br/>')
