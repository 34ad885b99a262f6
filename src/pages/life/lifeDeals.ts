import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import { toDecimal } from '@/base/numbers'
import { query } from '@/common/service/client'
import type { ListAnswer, ListRequest } from '@/common/service/lists'
import { whileLoading } from '@/common/taps/whileLoading'
import type { LocationInfo } from '@/store/modules/life'
import { useUserStore } from '@/store/modules/user'

/** What the shops around the user offer: requests, and what is read of their answers. */
type Sent<Value = string | number> = Value | null

export interface MeituanGoodsItem {
  /** What is converted into the user's link. */
  skuViewId: string
  itemImg?: string
  brandLogoUrl?: Sent<string>
  itemTitle?: string
  brandName?: string
  salesVolume?: Sent
  /** What the user will probably get back, in yuan. */
  estimatedMoney?: Sent
  /** What is taken off the price. */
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
  /** The least that an order must come to. */
  deliveryPrice?: Sent
  salesVolume?: Sent
  itemTag?: Sent<string[]>
  /** In percent. */
  commissionRate?: Sent
  /** The shop's WeChat mini program, and its page there. */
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
    query<ListAnswer<Item> | null>(path, body)
export const getMeiTuanPageSearch = listOf<MeituanGoodsItem>('/api/localLifeMeiTuan/getPageSearch')
export const getElmPageSearch = listOf<ElmStoreItem>('/api/localLifeElm/getPageSearch')
export const getFlyingPigPageSearch = listOf<FliggyGoodsItem>('/api/localLifeFlyingPig/getPageSearch')

const convertMeiTuanLink = (body: { param: string }) => query<LinkConversionResult | null>('/api/localLifeMeiTuan/convertLink', body)

/** The user's own link to Meituan's goods, behind a mask. Nothing for a guest: he is asked to sign in. */
export async function convertMeituanGoods({ skuViewId }: MeituanGoodsItem): Promise<LinkConversionResult | undefined> {
  if (!(await useUserStore().isAuthorised('MEITUAN'))) return
  return (await whileLoading(() => convertMeiTuanLink({ param: skuViewId }))).data ?? {}
}

/** "850m", and from more than 1000 metres on "1.3km". */
export function distanceText(metres: unknown): string {
  const distance = toDecimal(metres)
  return distance?.gt(1000) ? `${distance.div(1000).toFixed(1)}km` : `${distance ?? 0}m`
}

/** As the detail page and the cards know goods. */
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

/** In degrees: some 200 metres. */
const near = 0.002

/** A phone finds itself some steps away each time: the same deals are around. */
export function isSamePlace(one: LocationInfo | null, other: LocationInfo | null): boolean {
  const isNear = (field: 'latitude' | 'longitude') => {
    const [a, b] = [one?.[field], other?.[field]]
    return a === b || (Boolean(a && b) && Math.abs(Number(a) - Number(b)) < near)
  }
  return isNear('latitude') && isNear('longitude')
}
