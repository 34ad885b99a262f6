import Big from 'big.js'
import { remember } from '../state'
import { earned, orders } from './orders'
import { ago } from './time'

/** What the user has earned with settled orders so far. */
const creditTotal = earned(orders.filter(({ commissionStatus }) => commissionStatus === 1))

export interface SampleWithdrawal {
  amount: number
  createTime: string
  /** 0: has arrived, 1: has failed, so the money is back in the balance, 2: is on its way. */
  status?: 0 | 1 | 2
  reason?: string
  payTo?: string
  serviceFee?: number
  taxFee?: number
  arrivalAmount?: number
}

/** The user's withdrawals, newest first. Adding one lowers the balance. */
export const withdrawals = () =>
  remember('withdrawals', (): SampleWithdrawal[] => {
    const amount = Math.floor(creditTotal * 0.6)
    const costs = withdrawalCosts(amount, 1)
    return [
      { amount, createTime: ago({ days: 12 }), status: 0, ...costs },
      {
        amount: 300,
        createTime: ago({ days: 25 }),
        status: 1,
        reason: '支付宝账号与实名信息不一致',
        ...withdrawalCosts(300, 1),
      },
    ]
  })

export interface SamplePayment {
  amount: number
  createTime: string
  /** What the payment was for. */
  msg: string
}
/** The user's payments from the balance, newest first. */
export const payments = () =>
  remember('payments', (): SamplePayment[] => [{ amount: 60, createTime: ago({ days: 20 }), msg: '礼金充值' }])

/**
 * Calculates the costs of a withdrawal. A person's income tax is withheld. A business pays the difference between its
 * invoice's tax rate and the full rate.
 */
export function withdrawalCosts(amount: number, identityType: number, invoiceTaxRate: unknown = 6) {
  const serviceFeeRate = 1
  const taxed = amount > 4000 ? new Big(amount).times(0.8) : new Big(Math.max(amount - 800, 0))
  const tax = identityType === 1 ? taxed.times(0.2) : new Big(amount).times(6 - (Number(invoiceTaxRate) || 6)).div(100)
  const serviceFee = new Big(amount).times(serviceFeeRate).div(100).round(2)
  const taxFee = tax.round(2)
  return {
    serviceFeeRate,
    serviceFee: serviceFee.toNumber(),
    taxFee: taxFee.toNumber(),
    arrivalAmount: new Big(amount).minus(serviceFee).minus(taxFee).toNumber(),
  }
}

/** `balance` = `creditTotal` − `withdrawalTotal` − payments from the balance. */
export const account = () => {
  const withdrawalTotal = withdrawals()
    .filter(({ status }) => status !== 1)
    .reduce((sum, { amount }) => sum.plus(amount), new Big(0))
  const paid = payments().reduce((sum, { amount }) => sum.plus(amount), new Big(0))
  return {
    creditTotal,
    withdrawalTotal: withdrawalTotal.toNumber(),
    balance: new Big(creditTotal).minus(withdrawalTotal).minus(paid).toNumber(),
    unsettled: earned(orders.filter(({ commissionStatus }) => commissionStatus === 0)),
  }
}

/**
 * How the time texts of today, yesterday, this month and last month begin. Reports refer to these
 * periods by their position.
 */
const periods = [
  () => ago({}).slice(0, 10),
  () => ago({ days: 1 }).slice(0, 10),
  () => ago({}).slice(0, 7),
  () => ago({ days: Number(ago({}).slice(8, 10)) }).slice(0, 7),
]
export const isIn = (period: number, time: string | null): boolean => Boolean(time?.startsWith(periods[period]!()))
export const ordersPaidIn = (period: number) => orders.filter(({ paymentTime }) => isIn(period, paymentTime))

/** All changes of the balance, newest first. Together they add up to the balance. */
export const balanceRecords = () => {
  const settled = orders.filter(({ commissionStatus }) => commissionStatus === 1)
  return [
    ...settled.map(({ settlementTime, estimatedMoney, goodsTitle }) => ({
      msg: `订单结算：${goodsTitle}`,
      createTime: settlementTime!,
      amount: estimatedMoney,
      adjustType: 0,
    })),
    ...withdrawals().flatMap(({ amount, createTime, status }) => [
      ...(status === 1 ? [{ msg: '提现失败，金额退回', createTime, amount, adjustType: 0 }] : []),
      { msg: '提现', createTime, amount, adjustType: 1 },
    ]),
    ...payments().map((payment) => ({ ...payment, adjustType: 1 })),
  ].sort((a, b) => b.createTime.localeCompare(a.createTime))
}
