import type { GoodsItem } from '@/base/goodsItem'
import { get, query } from './client'
import type { ListAnswer, ListRequest } from './lists'
import { paths } from './paths'

export type GoodsList = ListAnswer<GoodsItem>

/** A list whose request only its page knows: `goodsList('/api/roz/…')`. */
export const goodsList = (path: string) => (body: ListRequest) => query<GoodsList>(path, body)

// Search: the keyword and the sort fields stand in queryParams.
export const searchResultList = goodsList('/api/search/searchResultList')
export const queryTaoBaoSearchGoodsWaterfall = goodsList('/api/roz/taoBao/querySearchGoodsWaterfall')
/** Whoever shows goods of JD asks for its authorisation: see `useAskToAuthorise`. */
export const queryJdSearchGoodsWaterfall = goodsList('/api/roz/jd/querySearchGoodsWaterfall')
export const querySearchPddWaterfallGoods = goodsList('/api/roz/pdd/querySearchPddWaterfallGoods')
/** Pages by request id. */
export const querySearchDouYinSelectedGoods = goodsList('/api/roz/douYin/querySearchDouYinSelectedGoods')
export const queryWphSearchGoodsWaterfall = goodsList('/api/roz/wph/querySearchGoodsWaterfall')
export const querySearchKuaiShouWaterfallGoods = goodsList('/api/roz/kuaishou/querySearchKuaiShouWaterfallGoods')
export const querySuNingSearchGoodsWaterfall = goodsList('/api/roz/suNing/querySuNingSearchGoodsWaterfall')
/** By categoryName and subCategoryName, or by keyword. */
export const searchXianyuGoods = goodsList(paths.searchXianyuGoods)

/** The goods behind a hot search; not paged. */
export const getSearchTopMore = (body: { keyword: string }) => query<GoodsItem[]>('/api/search/getSearchTopMore', body)
export const getTianMaoHotSearchRecordsMore = (body: { keyword: string }) =>
  query<GoodsItem[]>('/api/search/getTianMaoHotSearchRecordsMore', body)
export const getHotSearchWords = () => query<string[]>(paths.getHotSearchWords)

export interface TaobaoCategory {
  cid: number | string
  cName: string
  subcategories?: { subCid: number | string; subCname: string; scPic?: string }[]
}

export const queryClassification = () => get<TaobaoCategory[]>('/api/roz/taoBao/queryClassification')
export const queryTaoBaoGoodsWaterfall = goodsList('/api/roz/taoBao/queryGoodsWaterfall')
/** Pages by request id; queryParams: platformType, rankingType. */
export const queryHotSalesRanking = goodsList('/api/roz/taoBao/queryHotSalesRanking')
/** All goods of the time slot; not paged. */
export const queryFlashSaleGoods = (body: { flashSaleTime: string | number }) =>
  query<GoodsItem[]>('/api/roz/taoBao/queryFlashSaleGoods', body)

export interface TaobaoBrand {
  id?: number | string
  brandId?: number | string
  brandIcon?: string
  /** In place of a missing `brandIcon`. */
  brandImage?: string
  /** May hold two names, split by "/". */
  brandName?: string
  fansNum?: number | string
  /** A short tag. */
  brandPlain?: string
  introduce?: string
  brandGoodsListRespDTOS?: BrandGoods[]
}
export type BrandGoods = GoodsItem & { productImage?: string; saleVolume?: number | string }

/** Pages by request id; queryParams: channelId. */
export const queryBrandInfo = (body: ListRequest) => query<ListAnswer<TaobaoBrand>>('/api/roz/taoBao/queryBrandInfo', body)
