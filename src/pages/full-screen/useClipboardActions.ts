import type { GoodsItem } from '@/base/goodsItem'
import { lacksAuth } from '@/base/platformAuth'
import type { AllianceType } from '@/base/platforms'
import type { ClipboardResult } from '@/common/clipboard/clipboardCheck'
import { asArray } from '@/common/goods/douyinRecommend'
import { parkGoodsInfoTemp } from '@/common/jumps/openGoods'
import { hasHarmonyRom } from '@/common/phone/harmony'
import { buy } from '@/common/purchase'
import { addGoodsFootprint, footprintOf } from '@/common/service/goods'
import { trackPopupEvent } from '@/common/tracking'
import { openPlatformAuth } from '@/common/user/openPlatformAuth'
import { nav, usePage } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { recognisedGoods } from './clipboardGoods'

export type ClipboardPopup = 'success' | 'fail' | 'noCommission'

export const trackPopup = (popup: ClipboardPopup, action: 'show' | 'click' | 'close', target?: string): void =>
  trackPopupEvent('clipboard', popup, action, target ? { target } : {})

/** What the buttons of the clipboard's popups do. Most of them replace the page with another one. */
export function useClipboardActions(result: ClipboardResult, hidePopup: () => void) {
  const page = usePage()
  const { link, productId, authInfo } = result

  const openDetail = (item: GoodsItem) => {
    parkGoodsInfoTemp(item)
    return nav.redirect('/pages/goods/detail', {
      id: item.originGoodsId,
      platform: item.allianceType,
      isCompare: item.isCompare,
    })
  }
  const authorise = (platform: AllianceType) => openPlatformAuth(platform, { backFirst: true, animationType: 'none' })
  const convert = () => nav.redirect('/pages/convert-link/index', { link })

  /**
   * Runs `action` if the user is signed in and has authorised the platform. Otherwise opens the goods
   * page or the authorisation.
   */
  function runIfAuthorised(item: GoodsItem, action: () => unknown) {
    const { isLogin, userInfo } = useUserStore()
    if (!isLogin) return openDetail(item)
    const { allianceType } = item
    if (allianceType && lacksAuth(userInfo, allianceType)) return authorise(allianceType)
    addGoodsFootprint(footprintOf(item)).catch(() => {})
    return action()
  }

  function share(item: GoodsItem) {
    if (recognisedGoods(result).length === 1) trackPopup('success', 'click', 'navPath')
    const { originGoodsId: id, allianceType: platform, image: coverImage } = item
    return runIfAuthorised(item, () => nav.redirect('/pages/goods/share', { id, platform, coverImage }))
  }

  function purchase(item: GoodsItem) {
    trackPopup('success', 'click', 'navApp')
    return runIfAuthorised(item, () => {
      // On HarmonyOS the buy text opens next, and hides the popup itself through `onCloseGoodsPopup`.
      if (!hasHarmonyRom()) hidePopup()
      return buy(item, { hasOverlay: false, onCloseGoodsPopup: hidePopup, onClose: page.close })
    })
  }

  function convertOne(item: GoodsItem) {
    trackPopup('success', 'click', 'navPath')
    return runIfAuthorised(item, convert)
  }

  function convertAll() {
    trackPopup('success', 'click', 'converLink')
    const [platform] = asArray(authInfo)
    if (!useUserStore().isLogin) return nav.redirect('/pages/login/index')
    return platform ? authorise(platform) : convert()
  }

  /** Searches the copied text on a platform, or converts it. */
  function search(key: string) {
    trackPopup('fail', 'click', key)
    return key === 'yjzl' ? convert() : nav.redirect('/pages/home/search', { keyword: link, key })
  }

  function viewMore() {
    trackPopup('noCommission', 'click', 'viewMore')
    if (!useUserStore().isLogin) return nav.push('/pages/login/index')
    return nav.redirect('/pages/platform/dy-recommend', productId ? { productId } : { content: link })
  }

  return { openDetail, share, purchase, convertOne, convertAll, search, viewMore }
}
