import type { GoodsItem, Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { isLoginExpired, refusalOf } from '@/common/service/client'
import { type CreateConversionLinkRequest, createConversionLink } from '@/common/service/convertLink'

/** A recognised item. Some platforms use other names for the same fields. */
interface RecognisedGoods extends GoodsItem {
  goodsId?: string | number
  goodsName?: string
  goodsImg?: string
  /** The price after the coupon. In share lists, `couponPrice` is the coupon's amount instead. */
  couponPrice?: Yuan
}

export interface PastedGoods {
  /** `originGoodsId` is empty if the platform gives no id. */
  goods: GoodsItem[]
  /** The text with all links replaced by the user's own. */
  textUrl: string
  /** The platform that the user has to authorise first. Ignore the other fields then. */
  unauthorised?: AllianceType
  /** No link in the text could be converted. There may be `goods` all the same. */
  hasFailed: boolean
}

const goodsOf = ({ goodsId, goodsName, goodsImg, couponPrice, ...item }: RecognisedGoods): GoodsItem => ({
  ...item,
  originGoodsId: String(item.originGoodsId || goodsId || ''),
  title: item.title || goodsName,
  image: item.image || goodsImg,
  currentPrice: item.currentPrice || couponPrice,
})

/**
 * Whether `pastedGoods` has rejected because the gateway doesn't support the text. After other failures
 * the text may still be fine.
 */
export const isUnsupported = (reason: unknown): boolean => refusalOf(reason) !== undefined && !isLoginExpired(reason)

/** The message for the user when `pastedGoods` has rejected. */
export const pasteProblem = (reason: unknown): string =>
  isUnsupported(reason) ? '暂不支持该类型转链' : '网络错误,请求超时'

/**
 * Finds the goods that a pasted text refers to by links or commands:
 * `const { goods, unauthorised } = await pastedGoods(text)`. Shows no toast of its own, and
 * rejects if the request does.
 */
export async function pastedGoods(
  originalText: string,
  scene?: CreateConversionLinkRequest['scene'],
): Promise<PastedGoods> {
  const { data } = await createConversionLink({ originalText, ...(scene && { scene }) })
  return {
    goods: (data?.goodsList ?? []).map(goodsOf),
    textUrl: data?.textUrl ?? '',
    unauthorised: data?.authInfo?.[0],
    hasFailed: !data?.successCount && Number(data?.failCount) > 0,
  }
}
