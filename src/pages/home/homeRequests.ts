import type { GoodsItem } from '@/base/goodsItem'
import type { TaobaoRecord } from '@/base/taobaoRecord'
import type { BannerItem } from '@/common/service/banners'
import { query } from '@/common/service/client'
import type { ListAnswer } from '@/common/service/lists'
import type { ChannelIcon } from '@/components/picture/channelIcon'

export interface HomeUpperSection {
  topBanners?: BannerItem[]
  capsuleBanners?: BannerItem[]
  focusLeft?: BannerItem[]
  focusRightTop?: BannerItem[]
  focusRightBottom?: BannerItem[]
  tofuBlocks?: BannerItem[]
}
export const getHomeUpperSection = () => query<HomeUpperSection | null>('/api/homePage/getHomeUpperSection', { iconType: 0 })

export const getHotSellingGoods = () => query<GoodsItem[] | null>('/api/homePage/getHotSellingGoods')

export interface HomeIconItem extends ChannelIcon {
  /** Opens the editing of the icons. */
  add?: boolean
}
export interface HomeIconCategory {
  categoryType: number | string
  categoryTypeName: string
  items?: HomeIconItem[] | null
  /** How many icons the category's first pages hold. */
  pageSizes?: number[] | null
}
/** Asked for at each return to the home page. */
export const getRozModuleByDBV2 = () => query<HomeIconCategory[] | null>('/api/homePage/getRozModuleByDBV2', undefined, { isQuiet: true })

// The feed: goods meant for this user, which need his consent and the phone's advertising id, and goods for everybody.

export type TaobaoGuessItem = TaobaoRecord
export const getTaoBaoGuessYouLike = (body: { pageNo: number; pageSize: number; deviceType: string; deviceValue: string }) =>
  query<ListAnswer<TaobaoGuessItem> | null>('/api/homePage/getTaoBaoGuessYouLike', body)
export const getJdGuessYouLike = (body: { pageNo: number; pageSize: number; userIdType?: number; userId?: string }) =>
  query<ListAnswer<GoodsItem> | null>('/api/homePage/getJdGuessYouLike', body)

const goodsList = (path: string) => (body: object) => query<ListAnswer<GoodsItem> | null>(path, body)
export const getTaoBaoRecommendGoods = goodsList('/api/homePage/getTaoBaoRecommendGoods')
export const getJDBrandGood = goodsList('/api/homePage/getJDBrandGood')
export const getPddHOTGood = goodsList('/api/homePage/getPddHOTGood')
export const getPddGreatValueRecommendation = goodsList('/api/homePage/getPddGreatValueRecommendation')
export const getVipMajorSuit = goodsList('/api/homePage/getVipMajorSuit')
