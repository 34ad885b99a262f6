import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import { HandledError } from '@/base/handledError'
import { type LinkConversionRequest, paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import { nav, toast } from '@/router'

/**
 * JD and VIP identify goods by their address, followed by the coupon's address for JD. The
 * other platforms use their id.
 */
function goodsParam({ allianceType, originGoodsId = '', goodsUrl = '', couponAmount, couponLink }: GoodsItem): string {
  if (allianceType === 'JD') return Number(couponAmount) && couponLink ? `${goodsUrl}-${couponLink}` : goodsUrl
  return allianceType === 'VIP' ? goodsUrl : originGoodsId
}

/** Returns the request for the user's own link to a goods item, for copying or sharing it. */
export const conversionRequest = (goods: GoodsItem): LinkConversionRequest => ({
  allianceType: goods.allianceType!,
  param: goodsParam(goods),
  paramType: paramTypes.goods,
})

/**
 * Like `conversionRequest`, for buying the goods item. Goods of a live room are bought there, and
 * subsidised goods need their codes.
 */
export function purchaseRequest(goods: GoodsItem): LinkConversionRequest {
  const { allianceType, promotionId, zgBtCode, traceCode } = goods
  const request = { ...conversionRequest(goods), zgBtCode, traceCode }
  if (allianceType !== 'TB_LIVE') return request
  return { ...request, param: promotionId || request.param, paramType: paramTypes.liveRoom }
}

/**
 * Requests the user's own link for copying or sharing. Rejects if there is none; the user has
 * then already been notified.
 */
export async function convertToShare(goods: GoodsItem): Promise<LinkConversionResult> {
  const page = nav.topKey()
  const { data } = await platformLinkConversion(conversionRequest(goods))
  const shareLink = goods.allianceType === 'DOUYIN' && data?.extraData?.share_link
  const link = shareLink ? { ...data, convertedUrl: shareLink } : { ...data }
  if (link.convertedUrl || link.convertedCode) return link
  if (nav.topKey() === page) toast('未检测到有效链接')
  throw new HandledError('The conversion returned no link')
}
