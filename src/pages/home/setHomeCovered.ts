import { nav } from '@/router'

/** Hides the tab bar, and with it the floating icons, while something covers the whole home page. */
export const setHomeCovered = (isCovered: boolean): void => nav.setTabBarVisible(!isCovered)
