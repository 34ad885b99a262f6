import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import { toDecimal } from '@/base/numbers'
import { query } from '@/common/service/client'
import type { ListReply, ListRequest } from '@/common/service/lists'
import { whileLoading } from '@/common/taps/whileLoading'
import { useUserStore } from '@/store/modules/user'

/** A value as the gateway sends it: a number may come as text, and a missing value as null. */
export type Sent<Value = string | number> = Value | null

export interface MeituanGoodsItem {
  /** The id that is converted into the user's own link. */
  skuViewId: string
  itemImg?: string
  brandLogoUrl?: Sent<string>
  itemTitle?: string
  brandName?: string
  salesVolume?: Sent
  /** The user's expected cashback in yuan. */
  estimatedMoney?: Sent
  /** The discount on the price. */
  couponPrice?: Sent
  sellPrice?: Sent
  originalPrice?: Sent
}

export interface ElmStoreItem {
  itemImg?: string
  itemTitle?: string
  serviceRating?: Sent
  /** In minutes. */
  deliveryTime?: Sent
  /** In metres. */
  countDistance?: Sent
  /** The minimum order value. */
  deliveryPrice?: Sent
  salesVolume?: Sent
  itemTag?: Sent<string[]>
  /** In percent. */
  commissionRate?: Sent
  /** The shop's WeChat mini program, and the shop's page in it. */
  originWxAppId?: string
  wxPath?: string
}

export interface FliggyGoodsItem {
  /** Taobao's id. */
  originGoodsId: string
  itemImg?: string
  itemTitle?: string
  subTitle?: Sent<string>
  estimatedMoney?: Sent
  sellPrice?: Sent
  originPrice?: Sent
  shopName?: Sent<string>
}

const listOf =
  <Item>(path: string) =>
  (body: ListRequest) =>
    query<ListReply<Item> | null>(path, body)
export const getMeiTuanPageSearch = listOf<MeituanGoodsItem>('/api/localLifeMeiTuan/getPageSearch')
export const getElmPageSearch = listOf<ElmStoreItem>('/api/localLifeElm/getPageSearch')
export const getFlyingPigPageSearch = listOf<FliggyGoodsItem>('/api/localLifeFlyingPig/getPageSearch')

const convertMeiTuanLink = (body: { param: string }) =>
  query<LinkConversionResult | null>('/api/localLifeMeiTuan/convertLink', body)

/**
 * Converts Meituan goods into the user's own link while a loading overlay shows. Resolves with undefined for a guest,
 * for whom the login page opens.
 */
export async function convertMeituanGoods({ skuViewId }: MeituanGoodsItem): Promise<LinkConversionResult | undefined> {
  if (!(await useUserStore().ensureAuthorised('MEITUAN'))) return
  const { data } = await whileLoading(() => convertMeiTuanLink({ param: skuViewId }))
  return data ?? {}
}

/** Formats a distance as "850m", or as "1.3km" if it is more than 1000 metres. */
export function distanceText(metres: unknown): string {
  const distance = toDecimal(metres)
  return distance?.gt(1000) ? `${distance.div(1000).toFixed(1)}km` : `${distance ?? 0}m`
}

/** Converts Fliggy goods into the record that the detail page and the goods cards use. */
export const fliggyGoods = (item: FliggyGoodsItem): GoodsItem => ({
  originGoodsId: item.originGoodsId,
  allianceType: 'TAOBAO',
  image: item.itemImg,
  title: item.itemTitle,
  storeName: item.shopName ?? '',
  cashbackAmount: item.estimatedMoney ?? 0,
  currentPrice: item.sellPrice ?? 0,
  originalPrice: item.originPrice ?? 0,
})
