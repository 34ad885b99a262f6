import { query } from './client'
import type { GoodsList } from './goodsLists'
import type { ListRequest } from './lists'
import { paths } from './paths'

/** This list pages by request id. queryParams: goodsType, searchType and price limits. */
export const fetchDouYinGoodsPage = (body: ListRequest) => query<GoodsList>(paths.fetchDouYinGoodsPage, body)

export interface DouyinPanel {
  coverImage?: string
  title?: string
  description?: string
  originId?: string
  activityUrl?: string
}

/** `activityId` is 1 for the supermarket and 0 for the value-buy page. */
export const fetchDouYinActivityPanels = (body: { activityId: 0 | 1 }) =>
  query<DouyinPanel[]>(paths.fetchDouYinActivityPanels, body)

export interface DouyinRawItem {
  product_open_id?: string
  product_title?: string
  item_pic?: string
  /** The price after discounts; `price` is the list price. */
  end_price?: number | string
  price?: number | string
  shop_name?: string
  sales?: number | string
  /** The estimated rebate. */
  dymoney?: number | string
}

export const fetchDouYinSameStyle = (body: { productId: number | string } | { content: string }) =>
  query<DouyinRawItem[]>(paths.fetchDouYinSameStyle, body)
