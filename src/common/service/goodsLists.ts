import type { GoodsItem } from '@/base/goodsItem'
import { get, query } from './client'
import type { ListReply, ListRequest } from './lists'
import { paths } from './paths'

export type GoodsList = ListReply<GoodsItem>

/**
 * Creates the request function for a list of goods. A page can use it for a list that no other page shows:
 * `goodsList('/api/roz/…')`.
 */
export const goodsList = (path: string) => (body: ListRequest) => query<GoodsList>(path, body)

// Search requests. Their queryParams contain the keyword and the sort fields.
export const searchResultList = goodsList('/api/search/searchResultList')
export const queryTaoBaoSearchGoodsWaterfall = goodsList('/api/roz/taoBao/querySearchGoodsWaterfall')
/** Pages that show JD goods also ask the user to authorise JD: see `useAskToAuthorise`. */
export const queryJdSearchGoodsWaterfall = goodsList('/api/roz/jd/querySearchGoodsWaterfall')
export const querySearchPddWaterfallGoods = goodsList('/api/roz/pdd/querySearchPddWaterfallGoods')
/** This list pages by request id. */
export const querySearchDouYinSelectedGoods = goodsList('/api/roz/douYin/querySearchDouYinSelectedGoods')
export const queryWphSearchGoodsWaterfall = goodsList('/api/roz/wph/querySearchGoodsWaterfall')
export const querySearchKuaiShouWaterfallGoods = goodsList('/api/roz/kuaishou/querySearchKuaiShouWaterfallGoods')
export const querySuNingSearchGoodsWaterfall = goodsList('/api/roz/suNing/querySuNingSearchGoodsWaterfall')
/** queryParams: categoryName and subCategoryName, or keyword. */
export const searchXianyuGoods = goodsList(paths.searchXianyuGoods)

/** All goods of a popular search. The list isn't paged. */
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
/** This list pages by request id. queryParams: platformType, rankingType. */
export const queryHotSalesRanking = goodsList('/api/roz/taoBao/queryHotSalesRanking')
/** All goods of the time slot. The list isn't paged. */
export const queryFlashSaleGoods = (body: { flashSaleTime: string | number }) =>
  query<GoodsItem[]>('/api/roz/taoBao/queryFlashSaleGoods', body)

export interface TaobaoBrand {
  id?: number | string
  brandId?: number | string
  brandIcon?: string
  /** Used if there is no `brandIcon`. */
  brandImage?: string
  /** May contain two names, separated by "/". */
  brandName?: string
  fansNum?: number | string
  /** A short tag. */
  brandPlain?: string
  introduce?: string
  brandGoodsListRespDTOS?: BrandGoods[]
}
export type BrandGoods = GoodsItem & { productImage?: string; saleVolume?: number | string }

/** This list pages by request id. queryParams: channelId. */
export const queryBrandInfo = (body: ListRequest) =>
  query<ListReply<TaobaoBrand>>('/api/roz/taoBao/queryBrandInfo', body)
