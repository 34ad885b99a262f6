import Big from 'big.js'
import dayjs from 'dayjs'
import type { AllianceType } from '@/base/platforms'
import type { GiftMoneyCampaign } from '@/common/service/giftMoney'
import type { GiftMoneyBillRecord } from '@/pages/platform/giftMoney/account'
import type { GiftMoneyCreateRequest } from '@/pages/platform/giftMoney/campaigns'
import { remember } from '../state'
import { searchGoods } from './goods'
import { ago, ahead } from './time'

/** Where gift money came from, in the order in which campaigns take it. */
const purses = ['alipayNonWithdrawable', 'balanceAccountAmount', 'alipayWithdrawable'] as const
type Purse = (typeof purses)[number]
type Amounts = Partial<Record<Purse, number>>

interface SampleBill extends GiftMoneyBillRecord {
  amount: number
  createTime: string
  /** What it changed in each purse. */
  moved: Amounts
}

/** What the bookings are: the app shows a plus for these, and a minus for all others. */
const income = { recharge: 1, balanceRecharge: 5, campaignRest: 7, withdrawalFailed: 8 }
const expense = { withdrawal: 2, campaign: 3 }

/** Every movement of the gift money, the newest first: together they make up its balance. */
export const giftMoneyBills = () => remember('giftMoneyBills', firstBills)

const restText = '停止推广，剩余礼金退回'
const sum = (amounts: (number | undefined)[]): number =>
  amounts.reduce((total: Big, amount) => total.plus(amount ?? 0), new Big(0)).toNumber()

/** `credit` is the sum of the others. */
export function giftMoneyBalance() {
  const inPurse = (purse: Purse) => sum(giftMoneyBills().map(({ moved }) => moved[purse]))
  const parts = {
    alipayWithdrawable: inPurse('alipayWithdrawable'),
    alipayNonWithdrawable: inPurse('alipayNonWithdrawable'),
    balanceAccountAmount: inPurse('balanceAccountAmount'),
  }
  return { credit: sum(Object.values(parts)), ...parts }
}

/** One more in front changes the balance. */
export const bookGiftMoney = (bill: Omit<SampleBill, 'createTime'>): void => {
  giftMoneyBills().unshift({ ...bill, createTime: ago({}) })
}

export const bookRecharge = (amount: number, by: 'alipay' | 'balance'): void =>
  by === 'alipay'
    ? bookGiftMoney({ remark: '支付宝充值', bizType: income.recharge, amount, moved: { alipayWithdrawable: amount } })
    : bookGiftMoney({ remark: '余额充值', bizType: income.balanceRecharge, amount, moved: { balanceAccountAmount: amount } })

/** Splits an amount over the purses, as far as each goes. */
function splitOver(amount: number, held: Amounts, order: readonly Purse[]): Amounts {
  let left = new Big(amount)
  const parts: Amounts = {}
  for (const purse of order) {
    const part = Math.min(held[purse] ?? 0, left.toNumber())
    if (part <= 0) continue
    parts[purse] = part
    left = left.minus(part)
  }
  return parts
}
const negative = (amounts: Amounts): Amounts =>
  Object.fromEntries(Object.entries(amounts).map(([purse, amount]) => [purse, new Big(0).minus(amount).toNumber()]))

export interface SampleCampaign extends GiftMoneyCampaign {
  id: number
  allianceType: AllianceType
  perAmount: number
  totalCount: number
  receiveCount: number
  createTime: string
  goodsUrl: string
  /** Where its money came from. */
  paidFrom: Amounts
}

const firstCampaigns = (): SampleCampaign[] =>
  searchGoods({ platform: ['TAOBAO', 'JD', 'VIP'], sort: 'sales-down' })
    .slice(0, 12)
    .map((item, place) => {
      const perAmount = 1 + (place % 5)
      const receiveCount = place % 4 ? place : 0
      const isTaobao = item.allianceType === 'TAOBAO'
      return {
        id: place + 1,
        confId: place + 1,
        status: place % 3,
        createTime: ago({ days: 2 + place }),
        allianceType: item.allianceType,
        goodsName: item.title,
        goodsImg: item.image,
        goodsUrl: item.goodsUrl,
        couponPrice: item.currentPrice,
        originalPrice: item.originalPrice,
        couponAmount: item.allianceType === 'VIP' ? 0 : item.couponAmount,
        perAmount,
        totalCount: 20,
        receiveCount,
        costAmount: perAmount * Math.floor(receiveCount / 2),
        receivePerLimit: isTaobao ? 1 : -1,
        ...(isTaobao && { useThreshold: perAmount }),
        sendStartTime: place % 3 ? ago({ days: 1 + place }) : ahead({ days: 1 }),
        sendEndTime: ahead({ days: 4 }),
        ...(place % 2
          ? { useTimeKind: 1, useValidDays: 7 }
          : { useTimeKind: 2, useStartTime: ago({ days: 1 + place }), useEndTime: ahead({ days: 5 }) }),
        paidFrom: { alipayWithdrawable: perAmount * 20 },
      }
    })

const first = (remark: string, bizType: number, amount: number, createTime: string, moved: Amounts): SampleBill => ({
  remark,
  bizType,
  amount,
  createTime,
  moved,
})
const firstBills = (): SampleBill[] =>
  [
    first('支付宝充值', income.recharge, 900, ago({ days: 30 }), { alipayWithdrawable: 900 }),
    first('余额充值', income.balanceRecharge, 60, ago({ days: 20 }), { balanceAccountAmount: 60 }),
    first('支付宝充值', income.recharge, 88.5, ago({ days: 400 }), { alipayNonWithdrawable: 88.5 }),
    ...firstCampaigns().flatMap(({ createTime, perAmount, totalCount, receiveCount, status }) => {
      const amount = perAmount * totalCount
      const rest = perAmount * (totalCount - receiveCount)
      return [
        first('创建礼金', expense.campaign, amount, createTime, { alipayWithdrawable: -amount }),
        ...(status === 2 ? [first(restText, income.campaignRest, rest, ago({ days: 1 }), { alipayWithdrawable: rest })] : []),
      ]
    }),
  ].sort((a, b) => b.createTime.localeCompare(a.createTime))

/** The user's campaigns, the newest first. */
export const giftMoneyCampaigns = () => remember('giftMoneyCampaigns', firstCampaigns)
export const findCampaign = (id: unknown): SampleCampaign | undefined => giftMoneyCampaigns().find((campaign) => campaign.id === Number(id))

const costOf = (perAmount: number, count: number): number => new Big(perAmount).times(count).toNumber()

/** Its money leaves the balance at once. Nothing where that doesn't suffice. */
export function startCampaign({ commission: _, commissionRate: __, ...request }: GiftMoneyCreateRequest): SampleCampaign | undefined {
  const amount = costOf(request.perAmount, request.totalCount)
  const balance = giftMoneyBalance()
  if (amount > balance.credit) return
  const paidFrom = splitOver(amount, balance, purses)
  const id = giftMoneyCampaigns().length + 1
  const hasBegun = !dayjs(request.sendStartTime).isAfter(dayjs())
  const campaign: SampleCampaign = {
    ...request,
    id,
    confId: id,
    status: Number(hasBegun),
    createTime: ago({}),
    allianceType: request.allianceType as AllianceType,
    couponAmount: 0,
    receiveCount: 0,
    costAmount: 0,
    paidFrom,
  }
  giftMoneyCampaigns().unshift(campaign)
  bookGiftMoney({ remark: `创建礼金：${request.couponTitle}`, bizType: expense.campaign, amount, moved: negative(paidFrom) })
  return campaign
}

/** What nobody has received goes back to where it came from. */
export function stopCampaign(campaign: SampleCampaign): void {
  campaign.status = 2
  const amount = costOf(campaign.perAmount, campaign.totalCount - campaign.receiveCount)
  const moved = splitOver(amount, campaign.paidFrom, purses.toReversed())
  if (amount > 0) bookGiftMoney({ remark: restText, bizType: income.campaignRest, amount, moved })
}
