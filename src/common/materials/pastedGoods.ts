import type { GoodsItem, Yuan } from '@/base/goodsItem'
import type { AllianceType } from '@/base/platforms'
import { isLoginExpired, refusalOf } from '@/common/service/client'
import { type CreateConversionLinkRequest, createConversionLink } from '@/common/service/convertLink'

/** A recognised item; some platforms' have other names for the same. */
interface RecognisedGoods extends GoodsItem {
  goodsId?: string | number
  goodsName?: string
  goodsImg?: string
  /** After the coupon, unlike elsewhere. */
  couponPrice?: Yuan
}

export interface PastedGoods {
  /** Some platforms' have no id: it is empty. */
  goods: GoodsItem[]
  /** The text with the user's own links in place of those that it held. */
  textUrl: string
  /** What the user has to authorise first. Nothing else is known then. */
  unauthorised?: AllianceType
  /** No link of the text could be converted. It may name goods all the same. */
  hasFailed: boolean
}

const goodsOf = ({ goodsId, goodsName, goodsImg, couponPrice, ...item }: RecognisedGoods): GoodsItem => ({
  ...item,
  originGoodsId: String(item.originGoodsId || goodsId || ''),
  title: item.title || goodsName,
  image: item.image || goodsImg,
  currentPrice: item.currentPrice || couponPrice,
})

/** Why `pastedGoods` has failed: the gateway has looked at the text. Else nothing is known of it. */
export const isUnsupported = (reason: unknown): boolean => refusalOf(reason) !== undefined && !isLoginExpired(reason)

/** The same for the user. */
export const pasteProblem = (reason: unknown): string => (isUnsupported(reason) ? '暂不支持该类型转链' : '网络错误,请求超时')

/**
 * The goods that a pasted text names by links or commands: `const { goods, unauthorised } = await pastedGoods(text)`. It says nothing
 * itself, and fails as the request does.
 */
export async function pastedGoods(originalText: string, scene?: CreateConversionLinkRequest['scene']): Promise<PastedGoods> {
  const { data } = await createConversionLink({ originalText, ...(scene && { scene }) })
  return {
    goods: (data?.goodsList ?? []).map(goodsOf),
    textUrl: data?.textUrl ?? '',
    unauthorised: data?.authInfo?.[0],
    hasFailed: !data?.successCount && Number(data?.failCount) > 0,
  }
}
