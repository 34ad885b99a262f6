import type { queryLocalAdConfig } from '@/common/service/popups'
import { storage } from '@/platform/storage'
import { usePopupStore } from '@/store/modules/popup'

/** The popups' configuration, asked for when the app starts and used once. */
export const popupConfigPrefetch: { current?: Promise<Awaited<ReturnType<typeof queryLocalAdConfig>> | undefined> } = {}

/** Forgets the popups that wait to be shown. */
export const clearPopupQueue = (): void => storage.remove('popup_queue')

/** Another user's popups are others. */
export function resetPopupState(): void {
  clearPopupQueue()
  storage.remove('popup_cache')
  usePopupStore().$patch({ homePopupIsInit: false, myPopupIsInit: false })
  popupConfigPrefetch.current = undefined
}

/** Looks for popups of the page on top. There is no page yet that shows them, so none are queued. */
export async function initPopups(): Promise<void> {}
