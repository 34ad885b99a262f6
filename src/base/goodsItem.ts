import { asSent, countText, toDecimal } from './numbers'
import type { AllianceType } from './platforms'
import type { SharePageInfo } from './sharePresets'

/** An amount in yuan, as a number or as numeric text. */
export type Yuan = number | string

/** The user's own promotion link for goods or an activity. Each platform sends only some of the fields. */
export interface LinkConversionResult {
  convertedUrl?: string
  /** A text that the platform's app recognises on the clipboard. */
  convertedCode?: string
  /** A link that opens the platform's app directly. */
  schemeUrl?: string
  /** The account id of a WeChat mini program. `appPath` is the page to open in it. */
  appOriginId?: string
  appPath?: string
  extraData?: {
    cpsLongUrl?: string
    clickUrl?: string
    share_link?: string
    directUrl?: string
    miniProgram?: string
    miniAppPath?: string
    appletPath?: string
    wxPath?: string
    miniProgramPath?: string
    /** Sent for activities that open with a command text. Share the first of these fields that has a value. */
    link?: { fullTaobaoWord?: string; taobaoWord?: string; h5Url?: string }
  }
  jdCommand?: string
  qrCodeUrl?: string
  posterUrl?: string
  wxPosterUrl?: string
}

export interface GovSubsidy {
  tagName?: string
  /** In percent. */
  maxRebate?: number
  minRebate?: number
  maxDiscount?: Yuan
  minDiscount?: Yuan
  provinceList?: string[]
}

export interface CommunityMaterial {
  /** 1: text, 2: picture. */
  type: number
  /** The text, or the URL of the picture. */
  content: string
  /** The text is about a goods item that can be bought. The next two fields identify it. */
  isGoods?: boolean
  originGoodsId?: string
  allianceType?: AllianceType
}

export interface MomentMaterial {
  avatar?: string
  nickname?: string
  title?: string
  actualPrice?: Yuan
  desc?: string
  images?: string[]
  /** `circleText` and `tpwd` are the first and the second comment below the post. `<br>` in them is a line break. */
  circleText?: string
  tpwd?: string
  allianceType?: AllianceType
}

/**
 * The goods record that the whole app uses. It has the fields of lists and of the detail page, the user's promotion
 * link once that has been requested, and some fields that are only set for sharing.
 */
export interface GoodsItem extends LinkConversionResult {
  allianceType?: AllianceType
  /** For goods of Taobao: 1 means that the shop is on Tmall. */
  allianceTypeId?: number | null
  /** The id of the goods on their platform. */
  originGoodsId?: string
  /** The gateway's own id of the detail record. */
  id?: string | number
  /** For goods of a live room: the user's purchase link is requested for this id instead of the goods' own. */
  promotionId?: string
  category?: string | number
  cid1?: string | number
  cid2?: string | number
  cid3?: string | number
  /** The hot-sales ranking in which the goods have the rank `hotSaleRank`. */
  subdivisionId?: string | number
  subdivisionName?: string
  hotSaleRank?: number

  title?: string
  shortTitle?: string
  storeName?: string
  recommendReason?: string
  /** The cover picture in lists. */
  image?: string
  /** Some records of goods have this instead of `image`. */
  coverImage?: string
  /** The pictures of the gallery on the detail page. */
  imageUrls?: string[]
  /** The pictures of the long description on the detail page. */
  detailImages?: string[]
  goodsUrl?: string

  /** The URL of the coupon. */
  couponLink?: string
  couponId?: string
  /** In yuan. For goods of VIP, a discount ratio such as 0.85. */
  couponAmount?: Yuan
  /** The minimum order amount. */
  couponConditions?: Yuan
  couponEndTime?: string | number

  originalPrice?: Yuan
  /** The price after the coupon. */
  currentPrice?: Yuan
  /** Share lists and some other lists show this instead of `currentPrice`. In share lists, the user can change it. */
  realPrice?: Yuan
  discount?: string
  discountRate?: string

  /** The cashback for the buyer. */
  cashbackAmount?: Yuan
  /** What the user earns by sharing the goods. */
  shareEarnings?: Yuan
  /** What the user saves by buying the goods. */
  selfSave?: Yuan
  /** What the user would earn by sharing the goods if they had the next member level. */
  upgradeShareEarnings?: Yuan
  commissionAmount?: Yuan
  /**
   * If above 0, it is earned in addition to the commission. For `selfPurchaseOnly` goods, it is paid
   * instead of a commission.
   */
  subsidyAmount?: Yuan

  officialDiscountDesc?: string
  subsidyDesc?: string
  taoGoldCoin?: string
  limitedTimeSubsidyDesc?: string
  /** Goods that were recognised from the clipboard have this instead of `taoGoldCoin`. */
  taoBaoCoinsDesc?: string
  salesVolume?: number | string
  /** Sent by some rankings: the sales of the last two hours. `dailySales` are those of today. */
  twoHoursSales?: number | string
  dailySales?: number | string
  /**
   * A text that some lists send: the sales of the last two hours. `alreadyPanic` is a text with the
   * number of buyers so far.
   */
  salesTwoHoursVolume?: string
  alreadyPanic?: string

  /** Buying the goods counts as a price-comparison order, which earns no rebate. */
  isCompare?: boolean
  isCollected?: boolean
  /** The user has set a price alert for `targetPrice`. */
  subscribeStatus?: boolean
  targetPrice?: Yuan
  govSubsidy?: GovSubsidy
  communityMaterials?: { content?: CommunityMaterial[] }
  momentsMarketingInfo?: MomentMaterial
  /** Similar goods, shown on the detail page. */
  recommendList?: GoodsItem[]

  /** The user can buy the goods, but not share them, and they have no detail page. */
  selfPurchaseOnly?: boolean
  /** "C补" means that the subsidy is gift money. `subsidyPromotionFee` is its amount. */
  subsidyType?: string
  subsidyPromotionFee?: Yuan
  /** `zgBtCode` and `traceCode` are sent back to the gateway when the purchase link is requested. */
  zgBtCode?: string
  traceCode?: string
  /** The cashback includes a subsidy by the platform. Rows then show it with a different badge. */
  isExpandZone?: boolean

  /**
   * For goods that are free for new users: the coupon. `subsidyMoney` is the platform's subsidy, and
   * `price` what is left to pay.
   */
  couponConditionPrice?: Yuan
  subsidyMoney?: Yuan
  price?: Yuan

  /** `href`, `pageInfo` and `imageUrl` are only set for sharing. */
  href?: string
  pageInfo?: SharePageInfo
  imageUrl?: string
}

/** Returns a text such as "已售1.2万". Most lists of rows use two decimals, everything else one. */
export const salesText = (volume: unknown, decimals: 1 | 2): string => `已售${countText(volume, decimals)}`

/** Returns "5元", or "8.5折" for VIP, whose coupons are discounts. Empty if there is no coupon. */
export function couponText(amount: unknown, allianceType?: string): string {
  const value = toDecimal(amount)
  if (!value?.gt(0)) return ''
  return allianceType === 'VIP' ? `${value.times(10).toFixed()}折` : `${asSent(amount)}元`
}
