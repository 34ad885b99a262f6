import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { toDecimal } from '@/base/numbers'
import { readTime, spanParts, twoDigits } from '@/base/times'

/** Goods for whose sale the service pays extra, to those who have signed up. */
export interface SuperSubsidyGoods extends Omit<GoodsItem, 'subsidyType'> {
  /** Tells the rows apart. */
  rowId?: string
  activityId?: number | string
  /** 1: the sale has yet to begin. */
  activityStatus?: number | string
  /** 0: the user hasn't signed up. */
  registerStatus?: number | string
  /** How many are subsidised, and how many of them are left. */
  total?: number | string
  surplus?: number | string
  /** When the sale begins: in so many seconds from the answer on, or as a time. */
  countdownSeconds?: number | string | null
  startTime?: string
  /** The same in ms, once the answer is there. */
  startsAt?: number
  mainTitle?: string
  goodsSpec?: string
  unitPrice?: string
  infoSubCopy?: string
  /** 0: so much an order; 2: a share of what was paid, and so much at most. */
  subsidyType?: number | string
  subsidyRatio?: number | string
  commission?: Yuan
}

export const startOf = ({ countdownSeconds, startTime }: SuperSubsidyGoods): number =>
  (countdownSeconds ?? '') === '' ? (readTime(startTime)?.valueOf() ?? 0) : Date.now() + Math.max(Number(countdownSeconds) || 0, 0) * 1000

export const isSignedUp = ({ registerStatus }: SuperSubsidyGoods): boolean => String(registerStatus) !== '0'
export const startsSoon = ({ activityStatus }: SuperSubsidyGoods): boolean => String(activityStatus) === '1'

/** How much of the subsidy is left: the length of the bar in per cent, and what is said of it. */
export function stockOf(item: SuperSubsidyGoods): { percent: number; text: string } {
  const [total, surplus] = [Number(item.total) || 0, Number(item.surplus) || 0]
  if (startsSoon(item) || total <= 0 || surplus >= total) return { percent: 100, text: '火热抢购中' }
  const percent = Math.min(Math.max(Math.round((surplus / total) * 100), 0), 100)
  return { percent, text: percent ? `${percent}%` : '已抢完' }
}

/** "01: 02: 05". */
export function countdownText(left: number): string {
  const { allHours, minutes, seconds } = spanParts(left)
  return [allHours, minutes, seconds].map(twoDigits).join(': ')
}

const amount = (value?: Yuan) => toDecimal(value) ?? toDecimal(0)!
/** What the user earns by a sale: the commission, the subsidy, and both. */
export const earningsOf = ({ commission, subsidyMoney }: SuperSubsidyGoods) => ({
  commission: amount(commission).toFixed(),
  subsidy: amount(subsidyMoney).toFixed(),
  sum: amount(commission).plus(amount(subsidyMoney)).toFixed(),
})

/** The two ways in which a subsidy is counted. */
export function subsidyTexts({ subsidyType, subsidyRatio, subsidyMoney }: SuperSubsidyGoods): { line: string; label: string } | undefined {
  const most = amount(subsidyMoney)
  if (String(subsidyType) === '2' && Number(subsidyRatio) > 0)
    return { line: `按实付金额${subsidyRatio}%补贴，即最高补贴${most.toFixed()}元/单`, label: `每单实付款${subsidyRatio}%` }
  if (String(subsidyType) === '0' && most.gt(0)) return { line: `一单最高补贴${most.toFixed()}元`, label: `¥${most.toFixed()}` }
}
