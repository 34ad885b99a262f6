import type { GoodsItem } from '@/base/goodsItem'
import type { ChannelIcon } from '@/base/jumpAction'
import type { TaobaoRecord } from '@/base/taobaoRecord'
import type { BannerItem } from '@/common/service/banners'
import { query } from '@/common/service/client'
import type { ListReply } from '@/common/service/lists'

export interface HomeUpperSection {
  topBanners?: BannerItem[]
  capsuleBanners?: BannerItem[]
  focusLeft?: BannerItem[]
  focusRightTop?: BannerItem[]
  focusRightBottom?: BannerItem[]
  tofuBlocks?: BannerItem[]
}
export const getHomeUpperSection = () =>
  query<HomeUpperSection | null>('/api/homePage/getHomeUpperSection', { iconType: 0 })

export const getHotSellingGoods = () => query<GoodsItem[] | null>('/api/homePage/getHotSellingGoods')

export interface HomeIconItem extends ChannelIcon {
  /** This icon opens the page on which users edit their icons. */
  add?: boolean
}
export interface HomeIconCategory {
  categoryType: number | string
  categoryTypeName: string
  items?: HomeIconItem[] | null
  /** How many icons the category's first pages hold. */
  pageSizes?: number[] | null
}
/** Requested at each return to the home page, so a failure shows no toast. */
export const getRozModuleByDBV2 = () =>
  query<HomeIconCategory[] | null>('/api/homePage/getRozModuleByDBV2', undefined, { isQuiet: true })

// The feed consists of personal goods, which need the user's consent and the phone's advertising
// id, and of general goods.

export type TaobaoGuessItem = TaobaoRecord
export const getTaoBaoGuessYouLike = (body: {
  pageNo: number
  pageSize: number
  deviceType: string
  deviceValue: string
}) => query<ListReply<TaobaoGuessItem> | null>('/api/homePage/getTaoBaoGuessYouLike', body)
export const getJdGuessYouLike = (body: { pageNo: number; pageSize: number; userIdType?: number; userId?: string }) =>
  query<ListReply<GoodsItem> | null>('/api/homePage/getJdGuessYouLike', body)

const goodsList = (path: string) => (body: object) => query<ListReply<GoodsItem> | null>(path, body)
export const getTaoBaoRecommendGoods = goodsList('/api/homePage/getTaoBaoRecommendGoods')
export const getJDBrandGood = goodsList('/api/homePage/getJDBrandGood')
export const getPddHOTGood = goodsList('/api/homePage/getPddHOTGood')
/** Returns goods of Douyin, despite its name. */
export const getPddGreatValueRecommendation = goodsList('/api/homePage/getPddGreatValueRecommendation')
export const getVipMajorSuit = goodsList('/api/homePage/getVipMajorSuit')
