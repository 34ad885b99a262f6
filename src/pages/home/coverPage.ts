import { nav } from '@/router'

/** While something has the home page's whole screen, it is without tab bar, and so without floating icons. */
export const coverPage = (isCovered: boolean): void => nav.setTabBarVisible(!isCovered)
