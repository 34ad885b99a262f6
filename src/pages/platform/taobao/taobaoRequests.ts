import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { query } from '@/common/service/client'

/** The id of the activity in which the subsidy is handed out. */
export const getSubsidyActivity = () => query<number | string | null>('/api/homePage/getSubsidyActivity')

/** The flash sale that begins at a time of the day. */
export interface FlashSaleSlot {
  ddqTime?: string
  /** 0: has begun; 1: is at its peak; 2: hasn't begun. */
  status?: number
}

export interface FlashSale {
  flashSaleGoodsRespDTOList?: GoodsItem[] | null
  flashSaleGoodsTimeRespDTOList?: FlashSaleSlot[] | null
}

export const queryFlashSaleFusionGoods = () => query<FlashSale | null>('/api/roz/taoBao/queryFlashSaleFusionGoods')
/** All of the day, in their order. */
export const queryFlashSaleGoodsTime = (isQuiet = false) =>
  query<FlashSaleSlot[] | null>('/api/roz/taoBao/queryFlashSaleGoodsTime', undefined, { isQuiet })
export const queryFlashSaleBroadcast = () => query<string[] | null>('/api/roz/taoBao/queryFlashSaleBroadcast')

/** When the rush ranking changes next. */
export const queryHotRankingBroadcast = () =>
  query<{ updateTime?: string } | null>('/api/roz/taoBao/queryHotRankingBroadcast', undefined, { isQuiet: true })

/** The activity in which Taobao hands out red packets for signing in. */
export const querySignInRedActivity = () =>
  query<{ activityId?: string; allianceType?: AllianceType } | null>('/api/roz/taoBao/querySignInRedActivity')
