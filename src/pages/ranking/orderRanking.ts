import Big from 'big.js'
import type { GoodsItem } from '@/base/goodsItem'
import { moneyRounded, toDecimal } from '@/base/numbers'
import type { AllianceType } from '@/base/platforms'
import { type ListTab, tabsOf } from '@/common/paging'
import type { PromotedGoods } from './rankingRequests'

export interface OrderPlatform extends ListTab {
  allianceType: AllianceType
  color: string
}
export const orderPlatforms: readonly OrderPlatform[] = [
  { key: 3, name: '淘宝', allianceType: 'TAOBAO', color: '#ff5a1f' },
  { key: 1, name: '抖音', allianceType: 'DOUYIN', color: '#2b2838' },
  { key: 2, name: '快手', allianceType: 'KUAISHOU', color: '#ff7a00' },
]
export const orderRankings = tabsOf([1, '商品成交榜'], [2, '商品出单榜'], [3, '商品佣金榜'])
export const orderDates = tabsOf([1, '今天'], [2, '昨天'], [3, '近7天'], [4, '近30天'])

/** The choice that the page's query names, or otherwise the first one. */
export function choiceOf(choices: readonly ListTab[], value: string | undefined): number {
  const choice = choices.find(({ key }) => String(key) === value) ?? choices[0]!
  return Number(choice.key)
}

/** Rounds down, so that the "+" is true: "1.5w+", "9,999+". */
function formatRankCount(count: Big): string {
  if (count.lt(10_000)) return `${Number(count.round(0, Big.roundDown)).toLocaleString('en-US')}+`
  const decimals = count.lt(1_000_000) ? 1 : 0
  return `${count.div(10_000).round(decimals, Big.roundDown).toFixed()}w+`
}

function amountLabel(label: string, amount: Big | undefined): string {
  if (!amount?.gt(0)) return ''
  return `${label} ¥${amount.lt(1) ? moneyRounded(amount) : formatRankCount(amount)}`
}

function commissionOf({ gmv, commissionRate, orderCount, cashbackAmount }: PromotedGoods): Big | undefined {
  const turnover = toDecimal(gmv)
  const rate = toDecimal(commissionRate)
  if (turnover && rate) return turnover.times(rate).div(100)
  const commission = toDecimal(cashbackAmount)
  return commission && toDecimal(orderCount)?.times(commission)
}

/** The figure by which the goods are ranked. Empty if the gateway doesn't send it. */
export function orderRankingMetric(rankingType: number, item: PromotedGoods): string {
  if (rankingType === 1) return amountLabel('已成交', toDecimal(item.gmv))
  if (rankingType === 3) return amountLabel('已赚佣金', commissionOf(item))
  const orders = toDecimal(item.orderCount)
  return orders?.gte(1) ? `已出单${formatRankCount(orders)}单` : ''
}

/** Rounds to two decimals and removes zeros at the end. */
const moneyText = (amount: Big) => amount.round(2, Big.roundHalfUp).toFixed()

/** Converts the goods into the app's own record. */
export function promotedGoodsItem(item: PromotedGoods, allianceType: AllianceType): GoodsItem {
  const price = toDecimal(item.price)
  const couponPrice = toDecimal(item.couponPrice)
  const final = couponPrice ?? price
  return {
    originGoodsId: item.productId,
    allianceType,
    image: item.productImg,
    title: item.productName,
    salesVolume: item.orderCount ?? undefined,
    currentPrice: final && moneyText(final),
    originalPrice: price && moneyText(price),
    couponAmount: price && couponPrice?.lt(price) ? moneyText(price.minus(couponPrice)) : undefined,
  }
}
