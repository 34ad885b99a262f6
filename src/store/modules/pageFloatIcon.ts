import { defineStore } from 'pinia'
import { readRemoteSetting } from '@/common/remoteSetting'
import { nav, routeOf } from '@/router'

let revealing: ReturnType<typeof setTimeout> | undefined

/** The icons that operators let float over single pages. Nothing draws them yet; this follows the pages for them. */
export const usePageFloatIconStore = defineStore('pageFloatIcon', {
  state: () => ({
    /** As the operators wrote it. */
    iconConfig: null as unknown,
    /** The page whose icons are wanted. */
    currentRoute: '',
    /** The page that a navigation leads to. */
    intendedRoute: '',
    /** Something covers the whole page. */
    forceHidden: false,
    /** A page is being left. */
    pageHidden: false,
    /** Drawn aside while the page scrolls. */
    collapsed: false,
  }),
  actions: {
    async fetchIconConfig(): Promise<void> {
      this.iconConfig = await readRemoteSetting<unknown>('app.public.icon.config', null)
    },
    refreshIconConfig(): Promise<void> {
      return this.fetchIconConfig()
    },
    setForceHidden(hidden: boolean): void {
      this.forceHidden = hidden
    },
    /** Without a route it is the page on top. */
    syncCurrentRoute(route: string): void {
      this.currentRoute = routeOf(route) || nav.topRoute()
    },
    /** Answers false without a route. */
    markIntendedRoute(route: string): boolean {
      this.intendedRoute = routeOf(route)
      if (this.intendedRoute) this.syncCurrentRoute(this.intendedRoute)
      return this.intendedRoute !== ''
    },
    hideForPageLeave(): void {
      this.pageHidden = true
    },
    /** Shows the icons of the page on top, unless another one is still expected there. */
    scheduleRevealFromStack(ms: number): void {
      clearTimeout(revealing)
      revealing = setTimeout(() => {
        if (this.intendedRoute && this.intendedRoute !== nav.topRoute()) return
        this.syncCurrentRoute('')
        this.pageHidden = false
      }, ms)
    },
  },
})
