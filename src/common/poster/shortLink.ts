import { promiseTimeout } from '@vueuse/core'
import type { SharePageInfo } from '@/base/sharePresets'
import { withTimeout } from '@/base/withTimeout'
import { nav } from '@/router'
import { useVidozaroStore } from '@/store/modules/vidozaro'
import { POSTER_ASSET_TIMEOUT_MS } from './pictures'

/**
 * Returns the user's own short link to a page, for a poster's QR code. Tries twice at most. With `withCode` the link
 * contains the user's code, which tells who has shared it.
 */
export async function shortLinkOf(page?: SharePageInfo, withCode = true): Promise<string> {
  const pageKey = nav.topKey()
  for (let attempt = 1; ; attempt++) {
    try {
      const link = await withTimeout(
        useVidozaroStore().setKzLinkUrl(page, withCode),
        POSTER_ASSET_TIMEOUT_MS,
        'SHORT_LINK_TIMEOUT',
      )
      if (!link) throw new Error('SHORT_LINK_EMPTY')
      return link
    } catch (error) {
      if (attempt === 2 || !nav.isOpen(pageKey)) throw error
      await promiseTimeout(300)
    }
  }
}
