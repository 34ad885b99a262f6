import { defineStore } from 'pinia'
import type { Yuan } from '@/base/goodsItem'
import { isFilled } from '@/base/isFilled'
import { htmlToPlainText } from '@/base/text'
import type { ShareListReason, ShareListTexts } from '@/common/service/shareLists'

/** An item of a share list, as the editor uses it. */
export interface ShareListGoods {
  originGoodsId: string
  allianceType: string
  title: string
  image: string
  realPrice: Yuan
  originalPrice: Yuan
  couponPrice: Yuan
  estimatedMoney: Yuan
  storeName: string
  salesVolume: number | string
  showCoupon: boolean
  reasons: ShareListReason[]
  /** The user has added the item by pasting a link or a command text. */
  link: boolean
  goodsUrl: string
  couponId?: string
  couponLink?: string
  /** The text of the first of `reasons`. Older goods may only have this. */
  reasonContent?: string
}

/** A share list, as its pages use it. One that was never saved has the id "draft". */
export interface ShareList extends Required<ShareListTexts> {
  shareListId: string
  goods: ShareListGoods[]
  /** The total number of items, if `goods` contains only the first ones. */
  goodsCount?: number
  updateTime?: string | number
  createTime?: string | number
  href: string
}

const newReasonId = (): string => `sl_${Date.now()}_${Math.random().toString(36).slice(2, 8)}`
const withNewIds = (reasons: readonly ShareListReason[]): ShareListReason[] =>
  reasons.map((reason) => ({ ...reason, id: newReasonId() }))

/**
 * Converts each line to a reason, or to a link if it begins with a web address. Removes markup, which some
 * texts of materials contain.
 */
function reasonsOf(text: string): ShareListReason[] {
  return htmlToPlainText(text)
    .split(/\r?\n/)
    .map((line) => line.trim())
    .filter(Boolean)
    .map((title) => ({
      id: newReasonId(),
      ...(/^https?:\/\//i.test(title) ? { type: 'link', title, url: title } : { type: 'text', title }),
    }))
}

/**
 * Converts a record of the moment feed or of the materials to an item of a share list. Returns
 * undefined if it has no usable id.
 */
export function normalizeShareGoods(record: object): ShareListGoods | undefined {
  const fields = record as Record<string, unknown>
  const firstText = (...values: unknown[]): string => String(values.find(isFilled) ?? '')
  const firstNumber = (...values: unknown[]): Yuan =>
    (values.find((value) => value !== undefined && value !== null) ?? 0) as Yuan
  const originGoodsId = firstText(fields.originGoodsId)
  if (['', '0', 'null'].includes(originGoodsId)) return undefined
  const reasons = fields.reasons as ShareListReason[] | undefined
  return {
    originGoodsId,
    allianceType: firstText(fields.platformType, fields.allianceType),
    title: firstText(fields.title),
    // In these records, `goodsUrl` is the URL of the picture, and `itemUrl` that of the goods.
    image: firstText(fields.goodsUrl, fields.imageUrl, (fields.images as string[] | undefined)?.[0]),
    realPrice: firstNumber(fields.realPrice, fields.currentPrice),
    originalPrice: firstNumber(fields.originalPrice, fields.realPrice),
    couponPrice: firstNumber(fields.couponPrice, fields.couponAmount),
    estimatedMoney: firstNumber(fields.estimatedMoney, fields.cashBackAmount, fields.cashbackAmount),
    storeName: firstText(fields.storeName),
    salesVolume: firstNumber(fields.salesVolume),
    showCoupon: true,
    reasons:
      Array.isArray(reasons) && reasons.length
        ? withNewIds(reasons)
        : reasonsOf(firstText(fields.content, fields.shareContent)),
    link: false,
    goodsUrl: firstText(fields.itemUrl, fields.goodsLink),
  }
}

/** Goods that other pages pass to the editor of share lists. */
export const useShareListStore = defineStore('shareList', {
  belongsToUser: true,
  state: () => ({
    pendingGoods: [] as ShareListGoods[],
    /** Whether `pendingGoods` are from the moment feed. */
    fromMoment: false,
    /** The favourites that were chosen on the import page. */
    importGoods: [] as ShareListGoods[],
    /** The list in the editor, for its preview. */
    draft: null as ShareList | null,
  }),
  actions: {
    setPendingFromMoment(item: object) {
      const goods = normalizeShareGoods(item)
      this.pendingGoods = goods ? [goods] : []
      this.fromMoment = true
    },
    /** Each item gets the reasons that the text contains. */
    setPendingFromMomentBatch(items: readonly object[], text = '') {
      const reasons = reasonsOf(text)
      const byId = new Map<string, ShareListGoods>()
      for (const item of items) {
        const goods = normalizeShareGoods(item)
        if (goods && !byId.has(goods.originGoodsId))
          byId.set(goods.originGoodsId, { ...goods, reasons: withNewIds(reasons) })
      }
      this.pendingGoods = [...byId.values()]
      this.fromMoment = true
    },
    setPendingGoods(goods?: ShareListGoods | readonly ShareListGoods[] | null) {
      const items = [goods ?? []].flat()
      this.pendingGoods = items.map((item) => ({ ...item }))
    },
    clearPending() {
      this.pendingGoods = []
      this.fromMoment = false
    },
    setImportGoods(list?: ShareListGoods[] | null) {
      this.importGoods = list ?? []
    },
    clearImportGoods() {
      this.importGoods = []
    },
    setDraft(draft: ShareList | null) {
      this.draft = draft && { ...draft }
    },
  },
})
