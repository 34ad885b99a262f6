import { usePopupStore } from '@/store/modules/popup'

/**
 * Each open popup holds a lock of its own, which keeps other popups from opening. Calling `take` or
 * `release` again has no effect.
 */
export function popupLock(): { take(): void; release(): void } {
  let isHeld = false
  const hold = (wanted: boolean): void => {
    if (isHeld === wanted) return
    isHeld = wanted
    const store = usePopupStore()
    store.setPopupValue(store.popupValue + (wanted ? 1 : -1))
  }
  return { take: () => hold(true), release: () => hold(false) }
}

export const isPopupActiveNow = (): boolean => usePopupStore().isPopupActive()
