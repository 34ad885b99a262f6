import { onScopeDispose } from 'vue'
import { bus } from '@/base/bus'
import { storage } from '@/platform/storage'
import { onShow, usePage } from '@/router'

/** The app writes there that the user is back from the web payment page. */
const mark = 'LJ_ALIPAY_RETURN_TARGET'

/**
 * For a page that the payment may have changed while it was open: `onAlipayReturn(list.refreshCallback)`. A page that opens then loads
 * everything anyway.
 */
export function onAlipayReturn(loadAnew: () => unknown): void {
  const page = usePage()
  storage.remove(mark)
  function look(): void {
    if (!page.shown || storage.get(mark) === undefined) return
    storage.remove(mark)
    void loadAnew()
  }
  onShow(look)
  // He may be on this page already.
  onScopeDispose(bus.on('balance:moved', look))
}
