import { promiseTimeout } from '@vueuse/core'
import type { GoodsItem, LinkConversionResult } from '@/base/goodsItem'
import { openConverted } from '@/common/jumps/openConverted'
import { hasHarmonyRom } from '@/common/phone/harmony'
import { platformLinkConversion } from '@/common/service/convertLink'
import { showLoading } from '@/router'
import { offersBuyText } from './buyText'
import { purchaseRequest } from './conversion'
import { closePurchase, type PurchaseOptions, purchase, purchaseRequests, trackPurchase } from './current'

export { conversionRequest, convertToShare } from './conversion'

/**
 * Requests the user's own link. Then waits for a second, so that the user can read on the jump screen what opens next.
 * Resolves with undefined if the request fails.
 */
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
 * Buys a goods item: shows the jump screen, then opens the platform's app. If that app can't open links, it shows a
 * text to paste there. Does nothing while another purchase is on screen. Never rejects.
 */
export async function buy(goods: GoodsItem, options: PurchaseOptions = {}): Promise<void> {
  // Every tap is tracked, even if it does nothing else.
  trackPurchase('linkJump', 'show', goods)
  if (purchase.stage !== 'none') return
  const onHarmony = hasHarmonyRom()
  purchase.stage = onHarmony ? 'requesting' : 'jumping'
  purchase.goods = goods
  purchase.options = options
  const loading = onHarmony ? showLoading('请求中...') : undefined
  const isLatest = purchaseRequests.start()
  const request = linkTo(goods)
  // Pressing back cancels the purchase.
  const link = await (loading ? loading.until(request) : request).catch(() => undefined)
  loading?.hide()
  // The user has closed the jump screen, or is buying something else by now.
  if (!isLatest()) return
  // Without a command or a link, there is no text to paste. The code below then notifies the user.
  if ((link?.convertedCode || link?.convertedUrl) && offersBuyText(goods.allianceType, onHarmony)) {
    options.onCloseGoodsPopup?.()
    purchase.stage = 'buyText'
    purchase.goods = { ...goods, ...link }
    trackPurchase('goodsPopup', 'show')
    return
  }
  closePurchase()
  if (link) openConverted(link, { allianceType: goods.allianceType, taobaoLink: 'long' })
}
