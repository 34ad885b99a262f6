import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { post } from './client'

/** Goods that are sold out or no longer promoted come back without `originGoodsId`. */
export const getGoodsDetail = (body: { originGoodsId?: string; allianceType?: AllianceType; category?: string }) =>
  post<GoodsItem | null>('/api/goodsDetail/getGoodsDetail', body)
