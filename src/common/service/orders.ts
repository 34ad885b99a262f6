import { query } from './client'

export interface OrderPlatform {
  name: string
  code: string
}

/** The platforms that orders can be filtered by, in display order. */
export const getCategoryList = () => query<OrderPlatform[]>('/api/order/getCategoryList')
