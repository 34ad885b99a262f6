import dayjs from 'dayjs'
import { remember } from '../state'
import { account, payments } from './account'
import { ago } from './time'

export interface PayOrder {
  amount: number
  /** What the payment is for. */
  msg: string
  /** The app's page that opens when the user returns from the web payment page. */
  target: 'gift-home' | 'gift-record' | 'cloud-billing'
  isPaid?: boolean
  /** Called once the order is paid. Delivers what was paid for. */
  settle: (by: 'alipay' | 'balance', orderNo: string) => void
}

const payOrders = () => remember('payOrders', () => new Map<string, PayOrder>())

/**
 * Creates an order that the user pays later, with Alipay on the web payment page or from the balance.
 * Returns the order number.
 */
export function openPayOrder(prefix: string, order: PayOrder): string {
  const orderNo = `${prefix}${dayjs().format('YYYYMMDDHHmmss')}${payOrders().size}`
  payOrders().set(orderNo, order)
  return orderNo
}
export const findPayOrder = (orderNo: unknown): PayOrder | undefined => payOrders().get(String(orderNo))

/** Pays an order, but only once. Returns the reason if that isn't possible. */
export function payOrder(orderNo: string, by: 'alipay' | 'balance'): string | undefined {
  const order = findPayOrder(orderNo)
  if (!order) return '订单不存在'
  if (order.isPaid) return '订单已支付'
  if (by === 'balance') {
    if (order.amount > account().balance) return '余额不足'
    payments().unshift({ amount: order.amount, createTime: ago({}), msg: order.msg })
  }
  order.isPaid = true
  order.settle(by, orderNo)
}
