import type { GoodsItem } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { get, query } from '@/common/service/client'

export interface SearchActivity {
  id: number | string
  coverImage?: string
  /** Name and description, separated by "-". */
  title?: string
}

export const getSearchActivity = () => get<SearchActivity[] | null>('/api/search/getSearchActivityV2')
export const getSearchTop = () => get<GoodsItem[] | null>('/api/search/getSearchTop')
export const getTianMaoHotSearchRecords = () => get<GoodsItem[] | null>('/api/search/getTianMaoHotSearchRecords')

export interface FreeGoodsOffer {
  receivable?: boolean
  activityId?: number | string
}

/** Checks whether the user, being new, can get goods that match the keyword for free, and from which activity. */
export const checkFirstOrderZeroMoneyReceivable = (search: { keyword: string; allianceType: AllianceType }) =>
  query<FreeGoodsOffer | null>('/api/homePage/checkFirstOrderZeroMoneyReceivable', search, { isQuiet: true })
