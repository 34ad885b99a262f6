import Big from 'big.js'
import { remember } from '../state'
import { earned, orders } from './orders'
import { ago } from './time'

/** What settled orders have brought so far. */
const creditTotal = earned(orders.filter(({ commissionStatus }) => commissionStatus === 1))

/** The user's withdrawals, the newest first. One more in front lowers the balance. */
export const withdrawals = () =>
  remember('withdrawals', (): { amount: number; createTime: string }[] => [
    { amount: Math.floor(creditTotal * 0.6), createTime: ago({ days: 12 }) },
  ])

/** `balance` = `creditTotal` − `withdrawalTotal`. */
export const account = () => {
  const withdrawalTotal = withdrawals().reduce((sum, { amount }) => sum.plus(amount), new Big(0))
  return {
    creditTotal,
    withdrawalTotal: withdrawalTotal.toNumber(),
    balance: new Big(creditTotal).minus(withdrawalTotal).toNumber(),
    unsettled: earned(orders.filter(({ commissionStatus }) => commissionStatus === 0)),
  }
}

/** How the times of today, yesterday, this month and last month begin; the reports number them so. */
const periods = [
  () => ago({}).slice(0, 10),
  () => ago({ days: 1 }).slice(0, 10),
  () => ago({}).slice(0, 7),
  () => ago({ days: Number(ago({}).slice(8, 10)) }).slice(0, 7),
]
export const ordersPaidIn = (period: number) => orders.filter(({ paymentTime }) => paymentTime.startsWith(periods[period]!()))
