import { shallowReactive } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import { latest } from '@/common/answers/latest'
import { trackPopupEvent } from '@/common/tracking'
import { usePopupStore } from '@/store/modules/popup'

export interface PurchaseOptions {
  /** Dims the page behind. */
  hasOverlay?: boolean
  /** The user no longer sees anything of the purchase, be it that the platform opens, that it failed or that he closed it. */
  onClose?: () => unknown
  /** The buy text is about to show: the page's own popup makes room. */
  onCloseGoodsPopup?: () => void
}

/** The purchase that the user sees, one at a time. components/link-jump draws it. */
export const purchase = shallowReactive({
  /** 'requesting': in place of the jump screen a loading shows. */
  stage: 'none' as 'none' | 'jumping' | 'requesting' | 'buyText',
  /** The item bought last; for the buy text with the user's own link. */
  goods: undefined as GoodsItem | undefined,
  options: {} as PurchaseOptions,
})

export function trackPurchase(popup: 'linkJump' | 'goodsPopup', action: 'show' | 'click' | 'close', goods = purchase.goods): void {
  const { originGoodsId, allianceType } = goods ?? {}
  const id = originGoodsId || allianceType || (popup === 'linkJump' ? 'jump' : 'goods')
  trackPopupEvent(popup, id, action, { platform: allianceType ?? '' })
}

/** Only the newest purchase leads anywhere. */
export const beginPurchase = latest()

/** Takes what shows of the purchase off the screen. One that is under way still leads to its platform. */
export function closePurchase(): void {
  const { stage, options } = purchase
  if (stage === 'none') return
  purchase.stage = 'none'
  if (stage === 'buyText') trackPurchase('goodsPopup', 'close')
  trackPurchase('linkJump', 'close')
  // The page that closes with it leaves the buy text on the clipboard; the next one has no reason to.
  void Promise.resolve(options.onClose?.()).then(() => usePopupStore().setIsNotClearClipboard(false))
}

/** The user has closed it himself: nothing opens any more. */
export function giveUpPurchase(): void {
  beginPurchase()
  closePurchase()
}
