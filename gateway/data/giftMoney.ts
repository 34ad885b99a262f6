import Big from 'big.js'
import dayjs from 'dayjs'
import type { AllianceType } from '@/base/platforms'
import type { GiftMoneyCampaign } from '@/common/service/giftMoney'
import type { GiftMoneyBillRecord, RechargeRefund } from '@/pages/platform/giftMoney/account'
import type { GiftMoneyCreateRequest } from '@/pages/platform/giftMoney/campaigns'
import { remember } from '../state'
import { searchGoods } from './goods'
import { ago, ahead } from './time'

/** The sources of gift money, in the order in which campaigns use them. */
const purses = ['alipayNonWithdrawable', 'balanceAccountAmount', 'alipayWithdrawable'] as const
type Purse = (typeof purses)[number]
type Amounts = Partial<Record<Purse, number>>

interface SampleBill extends GiftMoneyBillRecord {
  amount: number
  createTime: string
  /** How much it changed each purse. */
  moved: Amounts
  /** Only for withdrawals: the refunds of the user's recharges, and why the withdrawal has failed. */
  refunds?: RechargeRefund[]
  failReason?: string
}

/** Types of bills. The app shows a plus for these, and a minus for all others. */
const income = { recharge: 1, balanceRecharge: 5, campaignRest: 7, withdrawalFailed: 8 }
const expense = { withdrawal: 2, campaign: 3 }

/** All changes of the gift money, newest first. Together they add up to its balance. */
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

/** Adds a bill, which changes the balance. */
const bookGiftMoney = (bill: Omit<SampleBill, 'createTime'>): void => {
  giftMoneyBills().unshift({ ...bill, createTime: ago({}) })
}

/** The fee that Alipay takes from each recharge, in per cent. */
export const alipayFeeRate = 0.6
const withoutFee = (amount: number) =>
  new Big(amount)
    .times(100 - alipayFeeRate)
    .div(100)
    .round(2)
    .toNumber()

export const bookRecharge = (amount: number, by: 'alipay' | 'balance', orderNo?: string): void =>
  by === 'alipay'
    ? bookGiftMoney({
        remark: '支付宝充值',
        bizType: income.recharge,
        amount: withoutFee(amount),
        bizId: orderNo,
        moved: { alipayWithdrawable: withoutFee(amount) },
      })
    : bookGiftMoney({
        remark: '余额充值',
        bizType: income.balanceRecharge,
        amount,
        moved: { balanceAccountAmount: amount },
      })

/** Splits an amount between the purses, in the given order, as far as the money in each of them goes. */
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
  /** The purses from which its money came. */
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

const first = (
  remark: string,
  bizType: number,
  amount: number,
  createTime: string,
  moved: Amounts,
  more?: Partial<SampleBill>,
): SampleBill => ({
  remark,
  bizType,
  amount,
  createTime,
  moved,
  ...more,
})

const refundNames = ['处理中', '退款成功', '退款失败', '已跳过']
const refund = (rechargeOrderNo: string, refundAmount: number, status: number): RechargeRefund => ({
  id: `${rechargeOrderNo}-${refundAmount}`,
  buyerLogonId: '138****8000',
  refundAmount,
  rechargeOrderNo,
  status,
  statusName: refundNames[status],
})
const withdrawalText = '礼金提现至支付宝'
const returnText = '提现失败，礼金退回'
/** One withdrawal that succeeded, one that was partly returned, and one that failed. */
const firstWithdrawals = (): SampleBill[] => {
  const withdrawal = (days: number, amount: number, more: Partial<SampleBill>) =>
    first(
      withdrawalText,
      expense.withdrawal,
      amount,
      ago({ days }),
      { alipayWithdrawable: -amount },
      { bizId: `TX${days}`, ...more },
    )
  const back = (days: number, amount: number) =>
    first(returnText, income.withdrawalFailed, amount, ago({ days, hours: -1 }), { alipayWithdrawable: amount })
  return [
    withdrawal(25, 50, {
      withdrawStatus: 40,
      withdrawStatusName: '提现成功',
      refunds: [refund('LJ2', 20, 1), refund('LJ1', 30, 1)],
    }),
    withdrawal(18, 60, {
      withdrawStatus: 30,
      withdrawStatusName: '部分成功',
      refunds: [refund('LJ2', 40, 1), refund('LJ1', 20, 2), refund('LJ0', 88.5, 3)],
    }),
    back(18, 20),
    withdrawal(16, 100, {
      withdrawStatus: 60,
      withdrawStatusName: '提现失败',
      failReason: '支付宝账号与实名信息不一致',
    }),
    back(16, 100),
  ]
}
const firstBills = (): SampleBill[] =>
  [
    first('支付宝充值', income.recharge, 600, ago({ days: 30 }), { alipayWithdrawable: 600 }, { bizId: 'LJ1' }),
    first('支付宝充值', income.recharge, 390, ago({ days: 28 }), { alipayWithdrawable: 390 }, { bizId: 'LJ2' }),
    first('余额充值', income.balanceRecharge, 60, ago({ days: 20 }), { balanceAccountAmount: 60 }),
    first('支付宝充值', income.recharge, 88.5, ago({ days: 400 }), { alipayNonWithdrawable: 88.5 }, { bizId: 'LJ0' }),
    ...firstWithdrawals(),
    ...firstCampaigns().flatMap(({ createTime, perAmount, totalCount, receiveCount, status }) => {
      const amount = perAmount * totalCount
      const rest = perAmount * (totalCount - receiveCount)
      return [
        first('创建礼金', expense.campaign, amount, createTime, { alipayWithdrawable: -amount }),
        ...(status === 2
          ? [first(restText, income.campaignRest, rest, ago({ days: 1 }), { alipayWithdrawable: rest })]
          : []),
      ]
    }),
  ].sort((a, b) => b.createTime.localeCompare(a.createTime))

/** The user's campaigns, newest first. */
export const giftMoneyCampaigns = () => remember('giftMoneyCampaigns', firstCampaigns)
export const findCampaign = (id: unknown): SampleCampaign | undefined =>
  giftMoneyCampaigns().find((campaign) => campaign.id === Number(id))

const costOf = (perAmount: number, count: number): number => new Big(perAmount).times(count).toNumber()

/** Starts a campaign and takes its money from the balance. Returns undefined if the balance is too low. */
export function startCampaign({
  commission: _,
  commissionRate: __,
  ...request
}: GiftMoneyCreateRequest): SampleCampaign | undefined {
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
  bookGiftMoney({
    remark: `创建礼金：${request.couponTitle}`,
    bizType: expense.campaign,
    amount,
    moved: negative(paidFrom),
  })
  return campaign
}

/** Stops a campaign and returns the unused money to the purses from which it came. */
export function stopCampaign(campaign: SampleCampaign): void {
  campaign.status = 2
  const amount = costOf(campaign.perAmount, campaign.totalCount - campaign.receiveCount)
  const moved = splitOver(amount, campaign.paidFrom, purses.toReversed())
  if (amount > 0) bookGiftMoney({ remark: restText, bizType: income.campaignRest, amount, moved })
}

/** Refunds the amount to the user's recharges, newest first. Returns the reason if that isn't possible. */
export function withdrawGiftMoney(amount: number): string | undefined {
  if (amount > giftMoneyBalance().alipayWithdrawable) return '提现金额超过支付宝可提现金额'
  const bills = giftMoneyBills()
  const refundedAmount = (orderNo: unknown) =>
    sum(
      bills
        .flatMap(({ refunds = [] }) => refunds)
        .filter(({ rechargeOrderNo, status }) => rechargeOrderNo === orderNo && Number(status) < 2)
        .map(({ refundAmount }) => Number(refundAmount)),
    )
  let left = new Big(amount)
  const refunds = bills.flatMap(({ bizType, bizId, amount: recharged, moved }) => {
    if (bizType !== income.recharge || !moved.alipayWithdrawable) return []
    const part = Math.min(sum([recharged, -refundedAmount(bizId)]), left.toNumber())
    if (part <= 0) return []
    left = left.minus(part)
    return [refund(String(bizId), part, 0)]
  })
  const bizId = `TX${ago({}).replace(/\D/g, '')}${bills.length}`
  const state = { bizId, withdrawStatus: 10, withdrawStatusName: '处理中', refunds }
  bookGiftMoney({
    remark: withdrawalText,
    bizType: expense.withdrawal,
    amount,
    moved: { alipayWithdrawable: -amount },
    ...state,
  })
}
export const findWithdrawal = (withdrawNo: unknown) =>
  giftMoneyBills().find(({ bizId, refunds, failReason }) => bizId === withdrawNo && (refunds ?? failReason))
