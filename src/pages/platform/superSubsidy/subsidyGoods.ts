import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { isFilled } from '@/base/isFilled'
import { toDecimal } from '@/base/numbers'
import { readTime, spanParts, twoDigits } from '@/base/times'

/** Goods for which users who have signed up earn an extra subsidy on each sale. */
export interface SuperSubsidyGoods extends Omit<GoodsItem, 'subsidyType'> {
  /** Identifies the row in the list. */
  rowId?: string
  activityId?: number | string
  /** 1: the sale hasn't begun. */
  activityStatus?: number | string
  /** 0: the user hasn't signed up. */
  registerStatus?: number | string
  /** The number of subsidised items. */
  total?: number | string
  /** The number of subsidised items that are left. */
  surplus?: number | string
  /** The number of seconds from the response to the start of the sale. */
  countdownSeconds?: number | string | null
  /** The start of the sale, if `countdownSeconds` is missing. */
  startTime?: string
  /**
   * The start of the sale as a timestamp in ms. It is calculated from the two fields above when the response arrives.
   */
  startsAt?: number
  mainTitle?: string
  goodsSpec?: string
  unitPrice?: string
  infoSubCopy?: string
  /** 0: up to a fixed amount per order, 2: a percentage of the paid price, up to a maximum. */
  subsidyType?: number | string
  subsidyRatio?: number | string
  commission?: Yuan
}

export function startOf({ countdownSeconds, startTime }: SuperSubsidyGoods): number {
  if (!isFilled(countdownSeconds)) return readTime(startTime)?.valueOf() ?? 0
  const seconds = Math.max(Number(countdownSeconds) || 0, 0)
  return Date.now() + seconds * 1000
}

export const isSignedUp = ({ registerStatus }: SuperSubsidyGoods): boolean => String(registerStatus) !== '0'
export const startsSoon = ({ activityStatus }: SuperSubsidyGoods): boolean => String(activityStatus) === '1'

/** Returns how many subsidised items are left: the length of the progress bar in percent, and its text. */
export function stockOf(item: SuperSubsidyGoods): { percent: number; text: string } {
  const total = Number(item.total) || 0
  const surplus = Number(item.surplus) || 0
  if (startsSoon(item) || total <= 0 || surplus >= total) return { percent: 100, text: '火热抢购中' }
  const percent = Math.min(Math.max(Math.round((surplus / total) * 100), 0), 100)
  return { percent, text: percent ? `${percent}%` : '已抢完' }
}

/** Formats the remaining time, such as "01: 02: 05". */
export function countdownText(left: number): string {
  const { allHours, minutes, seconds } = spanParts(left)
  return [allHours, minutes, seconds].map(twoDigits).join(': ')
}

const amount = (value?: Yuan) => toDecimal(value) ?? toDecimal(0)!
/** Returns what the user earns from a sale: the commission, the subsidy and their sum. */
export const earningsOf = ({ commission, subsidyMoney }: SuperSubsidyGoods) => ({
  commission: amount(commission).toFixed(),
  subsidy: amount(subsidyMoney).toFixed(),
  sum: amount(commission).plus(amount(subsidyMoney)).toFixed(),
})

/** Describes how the subsidy is calculated, in a long and a short text. Returns `undefined` if there is no subsidy. */
export function subsidyTexts({
  subsidyType,
  subsidyRatio,
  subsidyMoney,
}: SuperSubsidyGoods): { line: string; label: string } | undefined {
  const most = amount(subsidyMoney)
  if (String(subsidyType) === '2' && Number(subsidyRatio) > 0)
    return {
      line: `按实付金额${subsidyRatio}%补贴，即最高补贴${most.toFixed()}元/单`,
      label: `每单实付款${subsidyRatio}%`,
    }
  if (String(subsidyType) === '0' && most.gt(0))
    return { line: `一单最高补贴${most.toFixed()}元`, label: `¥${most.toFixed()}` }
}
