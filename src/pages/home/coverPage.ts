import { nav } from '@/router'
import { usePageFloatIconStore } from '@/store/modules/pageFloatIcon'

/** While something has the home page's whole screen, it is without tab bar and float icons. */
export function coverPage(isCovered: boolean): void {
  nav.setTabBarVisible(!isCovered)
  usePageFloatIconStore().setForceHidden(isCovered)
}
