import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import { type LinkConversionRequest, paramTypes, platformLinkConversion } from '@/common/service/convertLink'
import { nav, toast } from '@/router'

/** JD and VIP know goods by their page, which for JD brings its coupon along; the others by their id. */
function goodsParam({ allianceType, originGoodsId = '', goodsUrl = '', couponAmount, couponLink }: GoodsItem): string {
  if (allianceType === 'JD') return Number(couponAmount) && couponLink ? `${goodsUrl}-${couponLink}` : goodsUrl
  return allianceType === 'VIP' ? goodsUrl : originGoodsId
}

/** Asks for the user's own link to a goods item, to copy or to share it. */
export const conversionRequest = (goods: GoodsItem): LinkConversionRequest => ({
  allianceType: goods.allianceType!,
  param: goodsParam(goods),
  paramType: paramTypes.goods,
})

/** The same to buy it: goods of a live room are bought there, and goods with a subsidy bring its codes. */
export function purchaseRequest(goods: GoodsItem): LinkConversionRequest {
  const { allianceType, promotionId, zgBtCode, traceCode } = goods
  const request = { ...conversionRequest(goods), zgBtCode, traceCode }
  if (allianceType !== 'TB_LIVE') return request
  return { ...request, param: promotionId || request.param, paramType: paramTypes.liveRoom }
}

/** The user's own link to copy or to share. Rejects when there is none; he knows why by then. */
export async function convertToShare(goods: GoodsItem): Promise<LinkConversionResult> {
  const page = nav.topKey()
  const { data } = await platformLinkConversion(conversionRequest(goods))
  const shareLink = goods.allianceType === 'DOUYIN' && data?.extraData?.share_link
  const link = shareLink ? { ...data, convertedUrl: shareLink } : { ...data }
  if (link.convertedUrl || link.convertedCode) return link
  if (nav.topKey() === page) toast('未检测到有效链接')
  throw { errMsg: 'platformLinkConversion:no link' }
}
