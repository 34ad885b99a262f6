import Big from 'big.js'
import type { AllianceType } from '@/base/platforms'
import { chance } from './chance'
import { goods } from './goods'
import { ago } from './time'
import { team } from './users'

/** The numbers of the platforms in orders. */
export const platformNumbers: Partial<Record<AllianceType, number>> = {
  TAOBAO: 0,
  TIANMAO: 0,
  JD: 1,
  PDD: 2,
  VIP: 3,
  DOUYIN: 4,
  KUAISHOU: 5,
  MEITUAN: 6,
  DIDI: 7,
  ELEME: 9,
  FEIZHU: 10,
  SUNING: 13,
  DUOMAI: 14,
  KAOLA: 15,
  TXYX: 16,
  XY: 17,
  TB_LIVE: 18,
}
const dineAndDash = 20

const sold = goods.filter((item) => item.cashbackAmount > 0 && !item.selfPurchaseOnly)

/** The codes of an order's stages. `commissionStatus` says whether the rebate is open (0), settled (1) or lost (2). */
const stages = {
  paid: { status: 1, commissionStatus: 0, bwcState: 20 },
  received: { status: 0, commissionStatus: 0, bwcState: 50 },
  settled: { status: 0, commissionStatus: 1, bwcState: 50 },
  invalid: { status: 2, commissionStatus: 2, bwcState: 90 },
}
const stageOf = (invalid: boolean, days: number): keyof typeof stages => {
  if (invalid) return 'invalid'
  if (days > 30) return 'settled'
  return days > 6 ? 'received' : 'paid'
}

const order = (place: number) => {
  const { pick, whole, in100, digits } = chance(`order${place}`)
  const item = pick(sold)
  // The newest orders are from today, the oldest are about seven months old.
  const days = Math.floor(place ** 1.35 / 7)
  const hours = whole(0, 4)
  const buyer = in100(45) ? undefined : pick(team)
  const invalid = in100(9)
  const stage = stageOf(invalid, days)
  const settled = stage === 'settled'
  const received = settled || stage === 'received'
  // No two orders have the same time, because the team's orders are paged by time.
  const minutes = place % 60
  const after = (later: number) => ago({ days: days - later, hours, minutes })
  const isDineAndDash = place % 24 === 7
  const isPrivate = place % 24 === 5
  const isReturned = invalid && place % 2 === 0
  return {
    orderMainId: 5000000 - place,
    orderNo: digits(18),
    allianceTypeCode: isDineAndDash ? dineAndDash : (platformNumbers[item.allianceType] ?? 0),
    alliancePlatform: item.allianceType === 'TIANMAO' ? 'TAOBAO' : item.allianceType,
    goodsTitle: item.title,
    goodsLogo: item.image,
    originGoodsId: item.originGoodsId,
    orderPrivacy: Number(isPrivate),
    payment: item.currentPrice,
    estimatedMoney: item.cashbackAmount,
    hasSubsidy: item.subsidyAmount > 0,
    subsidyMoney: item.subsidyAmount,
    ...stages[stage],
    bwcState: isDineAndDash ? stages[stage].bwcState : null,
    activityType: in100(6) ? 1 : place % 24 === 11 ? 2 : 0,
    paymentTime: ago({ days, hours, minutes }),
    receiptTime: received ? after(6) : null,
    expirationTime: invalid ? after(Math.min(2, days)) : null,
    settlementTime: settled ? after(30) : null,
    accountArrivalTime: settled ? after(30) : null,
    tagInfoList: item.isCompare ? [{ tagName: '比价单' }] : [],
    isCompetition: item.isCompare,
    /** These are only for the team's orders. */
    buyerId: buyer?.userId,
    avatar: buyer?.avatar,
    nickname: buyer?.nickname,
    reason: place % 24 === 3 ? '同一商品购买数量超过平台限制，请勿代购或批量采购' : null,
    invalidReasonCode: invalid && !isReturned ? 1 : null,
    rightsProtectionStatus: isReturned ? Number(place % 4 === 0) : null,
    rightsProtectionDetail: isReturned
      ? [{ status: Number(place % 4 === 0), createTime: after(Math.min(2, days)) }]
      : [],
    reserveAmount: isReturned ? (place % 4 ? new Big(item.cashbackAmount).div(2).round(2).toNumber() : 0) : null,
  }
}

/** The orders of the user and the team, newest first. */
export const orders = Array.from({ length: 220 }, (_, place) => order(place)).sort((a, b) =>
  b.paymentTime.localeCompare(a.paymentTime),
)
/** This order belongs to nobody yet. A user who enters its number can claim it. */
export const lostOrder = { ...order(9), orderMainId: 6000000, orderNo: '888800001111222233', buyerId: undefined }
export const ownOrders = orders.filter(({ buyerId }) => !buyerId)
export const teamOrders = orders.filter(({ buyerId }) => buyerId)

export const earned = (list: readonly { estimatedMoney: number }[]): number =>
  list.reduce((sum, { estimatedMoney }) => sum.plus(estimatedMoney), new Big(0)).toNumber()
