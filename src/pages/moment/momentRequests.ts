import type { Yuan } from '@/base/goodsItem'
import { withNumbers } from '@/base/numbers'
import type { AllianceType } from '@/base/platforms'
import { get, query } from '@/common/service/client'
import { type ListReply, type ListRequest, withRows } from '@/common/service/lists'

/** A category of the moment tab, or one of its sub-categories. */
export interface MomentCategory {
  categoryId: number | string
  categoryName?: string
  /** Which list it shows: see `momentLists`. */
  categoryType?: number
  subCategoryList?: MomentCategory[] | null
  icon?: string
}

interface Material {
  avatar?: string
  nickname?: string
  effectiveTime?: string | number
  /** Both texts can contain markup. */
  content?: string
  shareContent?: string
  /** 0: pictures. 1: a video. */
  mode?: number
  video?: string
  /** The cover of the video. */
  videoImage?: string
}

/** Goods in the form that materials use. `goodsOf` converts them into the app's own record. */
export interface MaterialGoods {
  originGoodsId?: string | null
  platformType?: AllianceType
  /** Used if there is no `platformType`. */
  allianceType?: AllianceType
  title?: string
  shortTitle?: string
  imageUrl?: string
  originalPrice?: Yuan
  realPrice?: Yuan
  couponAmount?: Yuan
  cashBackAmount?: Yuan
}

/** A material with at most one goods item, whose fields are part of the material. */
export interface MaterialItem extends Material, MaterialGoods {
  images?: string[] | null
  /** The comment that is posted below the moment. It can contain markup. */
  shareComment?: string
  /** Replaces "#下载地址#" in the comment. */
  downloadLink?: string
  /**
   * The goods of materials in categories of the type `ownGoods`. `liftGoodsDisclosureInfo` moves them to the material.
   */
  goodsDisclosureInfo?: (Omit<MaterialGoods, 'platformType'> & { currentPrice?: Yuan; detailImage?: string[] }) | null
}

export interface GoodsEntry extends MaterialGoods {
  /** The picture of the goods. */
  goodsUrl?: string
  currentPrice?: Yuan
}

/** A material about several goods, with a picture of each. */
export interface GoodsMaterialItem extends Material {
  /** Shown if `content` is missing, but never copied. */
  copyContent?: string
  goodsList?: GoodsEntry[]
}

const categoryOf = (sent: MomentCategory): MomentCategory => {
  const category = withNumbers(sent, ['categoryType'])
  return category.subCategoryList
    ? { ...category, subCategoryList: category.subCategoryList.map(categoryOf) }
    : category
}

export async function getCategoryAll() {
  const reply = await get<MomentCategory[] | null>('/api/storeMaterial/getCategoryAll')
  return { ...reply, data: reply.data?.map(categoryOf) }
}

const withMode = <Sent extends Material>(material: Sent): Sent => withNumbers(material, ['mode'])

/** `queryParams` has a `categoryType`, which is the id of a category. */
export const getPromotionPage = async (body: ListRequest) =>
  withRows(await query<ListReply<MaterialItem>>('/api/storeMaterial/getPromotionPage', body), withMode)

/** Pages by request id. `queryParams` has a `platform`. */
export const getPlatformPromotionPage = async (body: ListRequest) =>
  withRows(
    await query<ListReply<MaterialItem | GoodsMaterialItem>>('/api/storeMaterial/getPlatformPromotionPage', body),
    withMode,
  )
