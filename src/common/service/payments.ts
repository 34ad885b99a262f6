import { movesBalance } from './balance'
import { type ApiError, post } from './client'

/** Refused because the user has yet to prove who he is. */
export const lacksIdentity = ({ code }: Partial<ApiError>): boolean => String(code) === '10400'

export interface PaymentInitiation {
  orderNo: string
  payChannel: number
  /** Six digits. */
  smsCode: string
  mobile: string
  userId?: number
}
/** Pays an order from the user's balance. A lost connection is its caller's to tell: the client's own words would invite a second try. */
export const paymentInitiate = (body: PaymentInitiation) =>
  movesBalance(post('/api/lzv/payment/initiate', body, { timeout: 30_000, isLossTold: true }))
