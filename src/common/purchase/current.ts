import { shallowReactive } from 'vue'
import type { GoodsItem } from '@/base/goodsItem'
import { trackLatestRequest } from '@/common/requests/trackLatestRequest'
import { trackPopupEvent } from '@/common/tracking'
import { usePopupStore } from '@/store/modules/popup'

export interface PurchaseOptions {
  /** Dims the page behind it. */
  hasOverlay?: boolean
  /**
   * Called when the purchase disappears from the screen: the platform opens, the purchase has failed
   * or the user has closed it.
   */
  onClose?: () => unknown
  /** Called before the buy text shows, so that the page can close its own popup. */
  onCloseGoodsPopup?: () => void
}

/** The purchase that is on screen. There is only one at a time. `components/link-jump` draws it. */
export const purchase = shallowReactive({
  /** During 'requesting', a loading overlay shows instead of the jump screen. */
  stage: 'none' as 'none' | 'jumping' | 'requesting' | 'buyText',
  /** The last goods item that the user wanted to buy. For the buy text, it includes the user's own link. */
  goods: undefined as GoodsItem | undefined,
  options: {} as PurchaseOptions,
})

export function trackPurchase(
  popup: 'linkJump' | 'goodsPopup',
  action: 'show' | 'click' | 'close',
  goods = purchase.goods,
): void {
  const { originGoodsId, allianceType } = goods ?? {}
  const id = originGoodsId || allianceType || (popup === 'linkJump' ? 'jump' : 'goods')
  trackPopupEvent(popup, id, action, { platform: allianceType ?? '' })
}

/** The requests for the user's own links. Only the newest purchase opens anything. */
export const purchaseRequests = trackLatestRequest()

/** Removes the purchase from the screen. If its link is still loading, the platform opens nevertheless. */
export function closePurchase(): void {
  const { stage, options } = purchase
  if (stage === 'none') return
  purchase.stage = 'none'
  if (stage === 'buyText') trackPurchase('goodsPopup', 'close')
  trackPurchase('linkJump', 'close')
  // A page that closes in `onClose` must not clear the buy text from the clipboard. After that,
  // pages may clear it again.
  void Promise.resolve(options.onClose?.()).then(() => usePopupStore().setIsNotClearClipboard(false))
}

/** Called when the user closes the purchase. Nothing opens afterwards. */
export function giveUpPurchase(): void {
  purchaseRequests.cancel()
  closePurchase()
}
