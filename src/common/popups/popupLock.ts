import { usePopupStore } from '@/store/modules/popup'

/** Whoever shows a popup holds a lock of its own meanwhile. Taking or releasing it again changes nothing. */
export function popupLock(): { take(): void; release(): void } {
  let held = false
  const hold = (wanted: boolean): void => {
    if (held === wanted) return
    held = wanted
    const store = usePopupStore()
    store.setPopupValue(store.popupValue + (wanted ? 1 : -1))
  }
  return { take: () => hold(true), release: () => hold(false) }
}

export const isPopupActiveNow = (): boolean => usePopupStore().isPopupActive()
