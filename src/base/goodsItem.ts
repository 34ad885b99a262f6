import { asSent, countText, toDecimal } from './numbers'
import type { AllianceType } from './platforms'
import type { SharePageInfo } from './sharePresets'

/** Yuan, as a number or as numeric text. */
export type Yuan = number | string

/** The user's own promotion link for goods or an activity. A platform gives only some of the fields. */
export interface LinkConversionResult {
  convertedUrl?: string
  /** A text that the platform's app recognises when it is pasted there. */
  convertedCode?: string
  /** Opens the platform's app directly. */
  schemeUrl?: string
  /** A WeChat mini program: its account and the page in it. */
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
    /** Of an activity that opens by a command text: pass on the first that is there. */
    link?: { fullTaobaoWord?: string; taobaoWord?: string; h5Url?: string }
  }
  jdCommand?: string
  qrCodeUrl?: string
  posterUrl?: string
  wxPosterUrl?: string
}

export interface GovSubsidy {
  tagName?: string
  /** Per cent. */
  maxRebate?: number
  minRebate?: number
  maxDiscount?: Yuan
  minDiscount?: Yuan
  provinceList?: string[]
}

export interface CommunityMaterial {
  /** 1 text, 2 picture. */
  type: number
  /** The text, or the picture's address. */
  content: string
  /** A text that stands for the goods item named by the next two. */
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
  /** The first and the second comment; "<br>" breaks a line. */
  circleText?: string
  tpwd?: string
  allianceType?: AllianceType
}

/**
 * The one goods record of the app: what a list sends, what the detail adds, the user's promotion link once it is converted,
 * and what sharing puts in.
 */
export interface GoodsItem extends LinkConversionResult {
  allianceType?: AllianceType
  /** Taobao: 1 is a Tmall shop. */
  allianceTypeId?: number | null
  /** The platform's id of the goods. */
  originGoodsId?: string
  /** The gateway's id of the detail record. */
  id?: string | number
  /** The live promotion, which is converted in place of the goods. */
  promotionId?: string
  category?: string | number
  cid1?: string | number
  cid2?: string | number
  cid3?: string | number
  /** The hot-sales list in which the goods stand at `hotSaleRank`. */
  subdivisionId?: string | number
  subdivisionName?: string
  hotSaleRank?: number

  title?: string
  shortTitle?: string
  storeName?: string
  recommendReason?: string
  /** The cover in lists. */
  image?: string
  /** Some pasted goods have this in its place. */
  coverImage?: string
  /** The gallery. */
  imageUrls?: string[]
  /** The long description. */
  detailImages?: string[]
  goodsUrl?: string

  /** The coupon's address. */
  couponLink?: string
  couponId?: string
  /** VIP: a discount ratio. */
  couponAmount?: Yuan
  /** The least order amount. */
  couponConditions?: Yuan
  couponEndTime?: string | number

  originalPrice?: Yuan
  /** After the coupon. */
  currentPrice?: Yuan
  /** The price that a share list holds; it goes before `currentPrice`. */
  realPrice?: Yuan
  discount?: string
  discountRate?: string

  /** What the buyer gets back. */
  cashbackAmount?: Yuan
  /** What sharing earns. */
  shareEarnings?: Yuan
  /** What the user saves by buying. */
  selfSave?: Yuan
  /** What sharing would earn on the next member level. */
  upgradeShareEarnings?: Yuan
  commissionAmount?: Yuan
  /** Above 0: what sharing earns on top; of goods for the user's own purchase, the subsidy in place of a commission. */
  subsidyAmount?: Yuan

  officialDiscountDesc?: string
  subsidyDesc?: string
  taoGoldCoin?: string
  limitedTimeSubsidyDesc?: string
  /** Stands in for `taoGoldCoin` in what the clipboard recognised. */
  taoBaoCoinsDesc?: string
  salesVolume?: number | string
  /** Of some rankings: what sold in two hours, and today. */
  twoHoursSales?: number | string
  dailySales?: number | string
  /** Texts of some lists: what sold in two hours, how many have bought already. */
  salesTwoHoursVolume?: string
  alreadyPanic?: string

  /** A comparison-price order: buying earns nothing. */
  isCompare?: boolean
  isCollected?: boolean
  /** A price alert is set, for `targetPrice`. */
  subscribeStatus?: boolean
  targetPrice?: Yuan
  govSubsidy?: GovSubsidy
  communityMaterials?: { content?: CommunityMaterial[] }
  momentsMarketingInfo?: MomentMaterial
  /** Similar goods. */
  recommendList?: GoodsItem[]

  /** Only for the user's own purchase: nothing to share, no detail page. */
  selfPurchaseOnly?: boolean
  /** "C补": gift money, as much as `subsidyPromotionFee`. */
  subsidyType?: string
  subsidyPromotionFee?: Yuan
  /** Go back to the gateway when the link is converted. */
  zgBtCode?: string
  traceCode?: string
  isExpandZone?: boolean

  /** Of goods that new users get for nothing: the coupon, what the platform adds, and what is left to pay. */
  couponConditionPrice?: Yuan
  subsidyMoney?: Yuan
  price?: Yuan

  /** Put in for sharing. */
  href?: string
  pageInfo?: SharePageInfo
  imageUrl?: string
}

/** "已售1.2万"; lists of rows show two decimals, everything else one. */
export const salesText = (volume: unknown, decimals: 1 | 2): string => `已售${countText(volume, decimals)}`

/** "5元"; a coupon of VIP is a discount: "8.5折". Empty when there is none. */
export function couponText(amount: unknown, allianceType?: string): string {
  const value = toDecimal(amount)
  if (!value?.gt(0)) return ''
  return allianceType === 'VIP' ? `${value.times(10).toFixed()}折` : `${asSent(amount)}元`
}
