import { withBalanceUpdate } from './balance'
import { type ApiError, post } from './client'

/** True if a request was refused because the user hasn't verified their identity yet. */
export const lacksIdentity = ({ code }: Partial<ApiError>): boolean => String(code) === '10400'

export interface PaymentInitiation {
  orderNo: string
  payChannel: number
  /** A code of six digits. */
  smsCode: string
  mobile: string
  userId?: number
}
/**
 * Pays an order from the user's balance. If the connection is lost, the caller must notify the user, because the
 * client's toast would invite them to pay again.
 */
export const paymentInitiate = (body: PaymentInitiation) =>
  withBalanceUpdate(post('/api/lzv/payment/initiate', body, { timeout: 30_000, handlesNetworkError: true }))
