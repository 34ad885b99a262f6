import { bus } from '@/base/bus'
import { usePageFloatIconStore } from '@/store/modules/pageFloatIcon'

let expanding: ReturnType<typeof setTimeout> | undefined

const setCollapsed = (collapsed: boolean): void => {
  clearTimeout(expanding)
  usePageFloatIconStore().collapsed = collapsed
}

/** While a page scrolls, its icons stay aside. */
export function onFloatIconPageScroll(): void {
  if (usePageFloatIconStore().pageHidden) return
  setCollapsed(true)
  expanding = setTimeout(setCollapsed, 800, false)
}

export const resetFloatIcons = (): void => setCollapsed(false)

let unsubscribe: (() => void) | undefined

/** For pages that scroll in a part of their own. */
export function subscribeFloatIconScroll(): void {
  unsubscribe?.()
  unsubscribe = bus.on('lz:page-scroll', onFloatIconPageScroll)
}
