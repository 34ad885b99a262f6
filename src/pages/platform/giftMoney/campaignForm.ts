import Big from 'big.js'
import dayjs from 'dayjs'
import type { AllianceType } from '@/base/platforms'
import { isOn } from '@/common/settings/remoteSetting'
import type { GiftMoneyCreateRequest, PlatformShowConfig } from './campaigns'
import {
  type CampaignTime,
  type CampaignTimes,
  formatCampaignTime,
  giftMoneyMaxSpanMs,
  normalizeToPrecision,
  type Precision,
  today,
} from './campaignTimes'
import type { GiftMoneyProduct } from './product'

export interface GiftMoneyTab {
  key: 'tb' | 'jd' | 'vip'
  name: string
  allianceType: AllianceType
  titleLimit: number
  precision: Precision
}
export const giftMoneyTabs: readonly GiftMoneyTab[] = [
  { key: 'tb', name: '淘礼金', allianceType: 'TAOBAO', titleLimit: 10, precision: 'minute' },
  { key: 'jd', name: '京东礼金', allianceType: 'JD', titleLimit: 50, precision: 'hour' },
  { key: 'vip', name: '唯礼金', allianceType: 'VIP', titleLimit: 32, precision: 'minute' },
]
/** Returns the tabs of the platforms that the gateway offers, or all tabs if it names none. */
export function visibleTabs(config?: PlatformShowConfig): readonly GiftMoneyTab[] {
  const tabs = giftMoneyTabs.filter(({ allianceType }) => isOn(config?.[allianceType]?.show))
  return tabs.length ? tabs : giftMoneyTabs
}

export const emptyCampaign = () => ({
  couponTitle: '',
  /**
   * 'custom': the gift money can be used within a fixed period. 'afterDays': for a number of days after
   * a buyer has received it.
   */
  usageMode: 'custom' as 'custom' | 'afterDays',
  usageAfterDays: '7',
  amount: '',
  totalQty: '',
  userLimit: '',
  threshold: '',
})
export type CampaignForm = ReturnType<typeof emptyCampaign>

/** Parses a price or a typed amount. Returns 0 if it contains no number. */
export function parsePrice(value: unknown): number {
  const yuan = Number(String(value ?? '').replace(/[^\d.]/g, ''))
  return Number.isFinite(yuan) ? yuan : 0
}

/** The total cost of the campaign, in yuan. */
export const neededAmount = ({ amount, totalQty }: CampaignForm): number =>
  new Big(parsePrice(amount)).times(parsePrice(totalQty)).round(2).toNumber()

/** The latest end date that Taobao accepts, in days from today. */
const taobaoDaysAhead = 8

function timeProblem(
  what: '发放' | '使用',
  start: CampaignTime,
  end: CampaignTime,
  tab: GiftMoneyTab,
): string | undefined {
  if (start === null || end === null) return `请完善${what}时间`
  const from = normalizeToPrecision(start, tab.precision)!
  const to = normalizeToPrecision(end, tab.precision)!
  if (to < from) return `${what}结束时间不能早于开始时间`
  if (to < normalizeToPrecision(Date.now(), tab.precision)!) return `${what}结束时间不能小于当前时间`
  if (to - from > giftMoneyMaxSpanMs) return `${what}时间跨度不能超过7天`
  if (tab.key === 'tb' && dayjs(to).startOf('day').diff(today(), 'day') > taobaoDaysAhead)
    return `${what}结束时间不能超过当前日期后8天`
}

function usageProblem(
  { usageMode, usageAfterDays }: CampaignForm,
  times: CampaignTimes,
  tab: GiftMoneyTab,
): string | undefined {
  if (usageMode === 'afterDays') {
    const days = Number(usageAfterDays)
    return days >= 1 && days <= 7 ? undefined : '领取后天数需在 1～7 天'
  }
  const problem = timeProblem('使用', times.usageStart, times.usageEnd, tab)
  if (problem) return problem
  const usageEnd = normalizeToPrecision(times.usageEnd, tab.precision)!
  const issueEnd = normalizeToPrecision(times.issueEnd, tab.precision)!
  if (usageEnd < issueEnd) return '使用结束时间要大于等于发放结束时间'
}

function productProblem(product: GiftMoneyProduct | undefined, amount: number): string | undefined {
  if (!product) return '请先选商品'
  if (!product.goodsUrl?.trim()) return '商品链接缺失，请重新选品'
  const price = parsePrice(product.currentPrice)
  if (!price || !parsePrice(product.originalPrice)) return '商品价格数据异常，请重新选品'
  if (amount > price) return '礼金金额不能超过商品金额'
}

/** Returns why the campaign can't be created, or `undefined` if it is valid. */
export function validateGiftMoneyForm(
  form: CampaignForm,
  times: CampaignTimes,
  tab: GiftMoneyTab,
  product?: GiftMoneyProduct,
) {
  const amount = parsePrice(form.amount)
  const isTaobao = tab.key === 'tb'
  if (!form.couponTitle.trim()) return '请输入礼金名称'
  if (form.couponTitle.length > tab.titleLimit) return `礼金名称最多${tab.titleLimit}个字符`
  const problem = timeProblem('发放', times.issueStart, times.issueEnd, tab) ?? usageProblem(form, times, tab)
  if (problem) return problem
  if (amount < 1) return '礼金金额最低1元'
  if (parsePrice(form.totalQty) < 1) return '请设置礼金数量'
  if (isTaobao && parsePrice(form.userLimit) < 1) return '请设置单用户领取上限，至少为1'
  if (isTaobao && form.threshold && parsePrice(form.threshold) < amount) return '使用门槛需大于等于礼金面额'
  const fault = productProblem(product, amount)
  if (fault) return fault
  if (tab.key === 'jd' && neededAmount(form) < 10) return '京东平台礼金总金额（金额×数量）需不小于10元'
}

/**
 * The fixed `receivePerLimit` that a platform expects. Taobao has none: there the user sets the limit for each buyer.
 */
const fixedReceiveLimits = { tb: undefined, jd: -1, vip: 0 }

export function campaignRequest(
  form: CampaignForm,
  times: CampaignTimes,
  { key, precision, allianceType }: GiftMoneyTab,
  product: GiftMoneyProduct,
): GiftMoneyCreateRequest {
  const start = (time: CampaignTime) => formatCampaignTime(time, 'start', precision)
  const end = (time: CampaignTime) => formatCampaignTime(time, 'end', precision)
  return {
    couponTitle: form.couponTitle.trim(),
    goodsId: String(product.originGoodsId ?? ''),
    goodsName: String(product.title ?? ''),
    goodsImg: String(product.image ?? ''),
    goodsUrl: product.goodsUrl.trim(),
    originalPrice: parsePrice(product.originalPrice),
    couponPrice: parsePrice(product.currentPrice),
    sendStartTime: start(times.issueStart),
    sendEndTime: end(times.issueEnd),
    ...(form.usageMode === 'custom'
      ? { useTimeKind: 2, useStartTime: start(times.usageStart), useEndTime: end(times.usageEnd) }
      : { useTimeKind: 1, useValidDays: Number(form.usageAfterDays) }),
    perAmount: parsePrice(form.amount),
    totalCount: Number(form.totalQty),
    commission: product.commission,
    commissionRate: product.commissionRate,
    allianceType: product.allianceType?.trim() || allianceType,
    receivePerLimit: fixedReceiveLimits[key] ?? Number(form.userLimit),
    ...(key === 'tb' && form.threshold && { useThreshold: parsePrice(form.threshold) }),
  }
}
