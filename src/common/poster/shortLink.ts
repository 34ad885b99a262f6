import { promiseTimeout } from '@vueuse/core'
import type { SharePageInfo } from '@/base/sharePresets'
import { within } from '@/base/timeLimit'
import { nav } from '@/router'
import { useVidozaroStore } from '@/store/modules/vidozaro'
import { POSTER_ASSET_TIMEOUT_MS } from './pictures'

/** The user's own short link to a page, for a poster's code: asked for twice at most. `withCode`: as `setKzLinkUrl` has it. */
export async function shortLinkOf(page?: SharePageInfo, withCode = true): Promise<string> {
  const asker = nav.topKey()
  for (let attempt = 1; ; attempt++) {
    try {
      const link = await within(POSTER_ASSET_TIMEOUT_MS, 'SHORT_LINK_TIMEOUT', useVidozaroStore().setKzLinkUrl(page, withCode))
      if (!link) throw new Error('SHORT_LINK_EMPTY')
      return link
    } catch (cause) {
      if (attempt === 2 || !nav.isOpen(asker)) throw cause instanceof Error ? cause : new Error('SHORT_LINK_FAIL', { cause })
      await promiseTimeout(300)
    }
  }
}
