import type { GoodsItem, Yuan } from '@/base/goodsItem'
import { isFilled } from '@/base/isFilled'
import type {
  ShareListGoodsRecord,
  ShareListGoodsReq,
  ShareListReason,
  ShareListRecord,
  ShareListSaveRequest,
} from '@/common/service/shareLists'
import type { ShareList, ShareListGoods } from '@/store/modules/shareList'

/** Goods from a share list, from a list of goods or from the favourites. */
export type GoodsSource = GoodsItem &
  Partial<ShareListGoodsRecord & { platformType: string; link: boolean; cashBackAmount: Yuan; images: string[] }>

// `text` and `number` convert the first value that is set. The fields of older records and of other
// responses have other names.
const text = (...values: unknown[]): string => String(values.find(isFilled) ?? '')
const number = (...values: unknown[]): number => Number(values.find(isFilled)) || 0
const list = <T>(value: T[] | null | undefined): T[] => (Array.isArray(value) ? value : [])

/**
 * The result can lack an `originGoodsId`, because goods without one stay in stored lists. Callers that
 * need it must check for it.
 */
export function toShareListGoods(source: GoodsSource): ShareListGoods
export function toShareListGoods(source?: GoodsSource | null): ShareListGoods | undefined
export function toShareListGoods(source?: GoodsSource | null): ShareListGoods | undefined {
  if (!source) return undefined
  return {
    originGoodsId: text(source.originGoodsId),
    allianceType: text(source.allianceType, source.platformType),
    title: text(source.title),
    image: text(source.image, source.coverImage),
    realPrice: number(source.realPrice, source.currentPrice),
    originalPrice: number(source.originalPrice),
    couponPrice: number(source.couponPrice, source.couponAmount),
    estimatedMoney: number(source.estimatedMoney, source.cashbackAmount),
    storeName: text(source.storeName),
    salesVolume: source.salesVolume ?? 0,
    showCoupon: source.showCoupon !== false,
    reasons: list(source.reasons),
    link: Boolean(source.link),
    reasonContent: text(source.reasonContent),
    goodsUrl: text(source.goodsUrl),
    couponId: text(source.couponId),
    couponLink: text(source.couponLink),
  }
}

/**
 * Like `toShareListGoods`, but for the response of a goods detail request, in which some fields have other names.
 * Returns undefined without an `originGoodsId`.
 */
export function normalizeDetailGoods(source?: GoodsSource | null): ShareListGoods | undefined {
  if (!source?.originGoodsId) return undefined
  const { image, imageUrls, imageUrl, images, coverImage, estimatedMoney, cashbackAmount, cashBackAmount } = source
  const goods = toShareListGoods(source)
  return {
    ...goods,
    image: text(image, imageUrls?.[0], imageUrl, images?.[0], coverImage),
    originalPrice: number(source.originalPrice, goods.realPrice),
    estimatedMoney: number(estimatedMoney, cashbackAmount, cashBackAmount),
  }
}

/** Returns the price that a reader pays, without converting it to a number. */
export const shareListGoodsPrice = ({
  realPrice,
  currentPrice,
}: Pick<GoodsItem, 'realPrice' | 'currentPrice'>): Yuan => (isFilled(realPrice) ? realPrice : (currentPrice ?? 0))

/** Returns the reasons to show with a goods item. Older ones only have a text, `reasonContent`. */
export function reasonsOfGoods({ reasons, reasonContent }: Partial<ShareListGoods>): ShareListReason[] {
  const title = reasonContent?.trim()
  if (Array.isArray(reasons) && (reasons.length || !title)) return reasons
  return title ? [{ id: 'content', type: 'text', title }] : []
}

export const toShareListGoodsReq = (goods: ShareListGoods): ShareListGoodsReq => ({
  allianceType: goods.allianceType,
  originGoodsId: goods.originGoodsId,
  title: goods.title,
  storeName: text(goods.storeName),
  goodsUrl: text(goods.goodsUrl),
  reasonContent: text(goods.reasonContent, goods.reasons?.[0]?.title),
  image: goods.image,
  originalPrice: number(goods.originalPrice),
  couponId: text(goods.couponId),
  couponLink: text(goods.couponLink),
  couponPrice: number(goods.couponPrice),
  realPrice: number(goods.realPrice),
  salesVolume: goods.salesVolume ?? 0,
  estimatedMoney: number(goods.estimatedMoney),
  showCoupon: goods.showCoupon !== false,
  reasons: list(goods.reasons),
})

const toShareList = (record: ShareListRecord, goods: ShareListGoodsRecord[]): ShareList => ({
  shareListId: text(record.shareListId, record.id),
  listTitle: text(record.listTitle),
  listDesc: text(record.listDesc),
  cover: text(record.cover),
  qrTitle: text(record.qrTitle),
  qrImage: text(record.qrImage),
  reasons: list(record.reasons),
  shareDefault: record.shareDefault !== false,
  goods: goods.flatMap((item) => toShareListGoods(item) ?? []),
  updateTime: record.updateTime,
  createTime: record.createTime,
  href: text(record.href),
})

/** Converts a share list from a response with several lists. There, each list only contains its first goods. */
export function normalizeShareListSummary(record?: ShareListRecord | null): ShareList | undefined {
  if (!record) return undefined
  const goods = record.userShareListGoodsList ?? record.goods ?? []
  return {
    ...toShareList(record, goods),
    listTitle: text(record.listTitle, record.title),
    listDesc: text(record.listDesc, record.desc),
    cover: text(record.cover, goods[0]?.coverImage, goods[0]?.image),
    goodsCount: record.goodsCount ?? goods.length,
  }
}

/** Converts a complete share list. The gateway sends its texts and its goods in separate responses. */
export const normalizeShareListDetail = (
  detail: ShareListRecord | null | undefined,
  goods: ShareListGoodsRecord[] = [],
): ShareList | undefined => (detail ? toShareList(detail, goods) : undefined)

export const buildShareListSaveReq = (
  shareList: Omit<ShareList, 'href' | 'goodsCount' | 'updateTime' | 'createTime'>,
): ShareListSaveRequest => ({
  listTitle: shareList.listTitle.trim(),
  listDesc: shareList.listDesc,
  cover: shareList.cover,
  qrTitle: shareList.qrTitle,
  qrImage: shareList.qrImage,
  shareDefault: shareList.shareDefault,
  reasons: shareList.reasons,
  shareListGoodsReqDTOS: shareList.goods.map(toShareListGoodsReq),
  ...(shareList.shareListId && shareList.shareListId !== 'draft' && { shareListId: shareList.shareListId }),
})
