import type { Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { post } from './client'
import { paths } from './paths'

export interface GoodsFootprint {
  allianceType?: AllianceType
  originGoodsId?: string
  title?: string
  storeName?: string
  goodsUrl?: string
  image?: string
  originalPrice?: Yuan
  couponId?: string
  couponLink?: string
  couponAmount?: Yuan
  currentPrice?: Yuan
  salesVolume?: number | string
  cashbackAmount?: Yuan
}

export const addGoodsFootprint = (body: GoodsFootprint) => post(paths.addGoodsFootprint, body)
