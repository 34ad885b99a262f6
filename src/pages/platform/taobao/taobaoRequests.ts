import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { query } from '@/common/service/client'

/** Loads the id of the activity in which users receive the subsidy. */
export const getSubsidyActivity = () => query<number | string | null>('/api/homePage/getSubsidyActivity')

/** One of the flash sales of a day, which begin at different times. */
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
/** Loads all flash sales of the day, sorted by time. */
export const queryFlashSaleGoodsTime = (isQuiet = false) =>
  query<FlashSaleSlot[] | null>('/api/roz/taoBao/queryFlashSaleGoodsTime', undefined, { isQuiet })
export const queryFlashSaleBroadcast = () => query<string[] | null>('/api/roz/taoBao/queryFlashSaleBroadcast')

/** Loads the time of the next update of the rush ranking. */
export const queryHotRankingBroadcast = () =>
  query<{ updateTime?: string } | null>('/api/roz/taoBao/queryHotRankingBroadcast', undefined, { isQuiet: true })

/** Loads the activity in which Taobao hands out red packets for signing in. */
export const querySignInRedActivity = () =>
  query<{ activityId?: string; allianceType?: AllianceType } | null>('/api/roz/taoBao/querySignInRedActivity')
