import { promiseTimeout } from '@vueuse/core'
import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import { openInPlatformApp } from '@/common/jumps/openInPlatformApp'
import { hasHarmonyRom } from '@/common/phone/harmony'
import { convertedLink, platformLinkConversion } from '@/common/service/convertLink'
import { showLoading } from '@/router'
import { offersBuyText } from './buyText'
import { purchaseRequest } from './conversion'
import { beginPurchase, closePurchase, type PurchaseOptions, purchase, trackPurchase } from './current'

export { conversionRequest, convertToShare } from './conversion'

/** The user's own link, after the time that he needs to read where it leads. Nothing when there is none. */
async function linkTo(goods: GoodsItem): Promise<LinkConversionResult | undefined> {
  try {
    const link = goods.convertedUrl ? goods : (await platformLinkConversion(purchaseRequest(goods))).data
    await promiseTimeout(1000)
    return link ?? {}
  } catch {
    return undefined
  }
}

/**
 * Buys a goods item: the jump screen, then the platform's app; where that opens no links, a text to paste there.
 * Does nothing while another purchase shows. Never fails.
 */
export async function buy(goods: GoodsItem, options: PurchaseOptions = {}): Promise<void> {
  trackPurchase('linkJump', 'show', goods)
  if (purchase.stage !== 'none') return
  const onHarmony = hasHarmonyRom()
  purchase.stage = onHarmony ? 'requesting' : 'jumping'
  purchase.goods = goods
  purchase.options = options
  const loading = onHarmony ? showLoading('请求中...') : undefined
  const isLatest = beginPurchase()
  const asked = linkTo(goods)
  // The back press ends the purchase.
  const link = await (loading?.until(asked) ?? asked).catch(() => undefined)
  loading?.hide()
  // The user has closed the jump screen, or is buying something else by now.
  if (!isLatest()) return
  // Without either there is no text to paste: what follows says so.
  if ((link?.convertedCode || link?.convertedUrl) && offersBuyText(goods.allianceType, onHarmony)) {
    options.onCloseGoodsPopup?.()
    purchase.stage = 'buyText'
    purchase.goods = { ...goods, ...link }
    trackPurchase('goodsPopup', 'show')
    return
  }
  closePurchase()
  if (!link) return
  const { schemeUrl, appPath: path, appOriginId: id } = link
  void openInPlatformApp({ schemeUrl, url: convertedLink(goods.allianceType, link), path, id })
}
