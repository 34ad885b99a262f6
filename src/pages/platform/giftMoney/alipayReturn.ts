import { onScopeDispose } from 'vue'
import { bus } from '@/base/bus'
import { storage } from '@/platform/storage'
import { onShow, usePage } from '@/router'

/** The app sets this storage key when the user returns from the web payment page. */
const returnKey = 'LJ_ALIPAY_RETURN_TARGET'

/**
 * Calls `reload` when the user returns from an Alipay payment to a page that was open during it:
 * `onAlipayReturn(list.refresh)`. A page that is opened after the payment loads everything anyway.
 */
export function onAlipayReturn(reload: () => unknown): void {
  const page = usePage()
  storage.remove(returnKey)
  function reloadAfterReturn(): void {
    if (!page.shown || storage.get(returnKey) === undefined) return
    storage.remove(returnKey)
    void reload()
  }
  onShow(reloadAfterReturn)
  // If this page is visible already, `onShow` doesn't run.
  onScopeDispose(bus.on('balance:moved', reloadAfterReturn))
}
