import type { GoodsItem } from '@/base/goodsItem'
import { post } from '@/common/service/client'

/** The id of the activity in which the subsidy is handed out. */
export const getSubsidyActivity = () => post<number | string | null>('/api/homePage/getSubsidyActivity')

export interface FlashSale {
  flashSaleGoodsRespDTOList?: GoodsItem[] | null
  /** `status` 2: has not begun. */
  flashSaleGoodsTimeRespDTOList?: { ddqTime?: string; status?: number }[] | null
}

export const queryFlashSaleFusionGoods = () => post<FlashSale | null>('/api/roz/taoBao/queryFlashSaleFusionGoods')
