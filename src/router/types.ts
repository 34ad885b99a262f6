import type { PagePath, PageRoute } from './pageTable'

/**
 * The query with which a page is opened. The page receives numbers and booleans as text, and no fields
 * that are null or undefined.
 */
export type QueryInput = Record<string, string | number | boolean | null | undefined>
export type Query = Record<string, string>

/**
 * 'refused' means that the guard, or a page that can't be left now, has prevented it. That isn't a
 * failure, so no fallback may run.
 */
export type NavigationResult = 'done' | 'refused' | 'failed'

export interface NavigationOptions {
  animation?: 'slide' | 'fade-in' | 'none'
}

/** The page that a navigation opens, or the one that it leaves. */
export interface NavigationTarget {
  /** The route, without a leading "/" and without a query. */
  url: string
  query: Query
  /** The query as text, without "?". */
  search: string
}

/**
 * Called before every push, redirect, relaunch and tab switch, also for taps on the tab bar, and for the top page after
 * a reload or a step forward in the browser's history. Resolves with true to allow the navigation, and with false to
 * refuse it. To open something else instead, it resolves with a function, which is called after the refusal.
 */
export type Guard = (to: NavigationTarget, from: NavigationTarget | null) => Promise<boolean | (() => void)>

export interface OpenPage {
  key: string
  route: PageRoute
  query: Query
}

/** Navigations run one after another, in the order of the calls. */
export interface Navigation {
  push(path: PagePath, query?: QueryInput, options?: NavigationOptions): Promise<NavigationResult>
  /**
   * Like `push`, unless the page is already on top or being opened with the same query. With this, several rejected
   * requests open a single login page.
   */
  pushOnce(path: PagePath, query?: QueryInput, options?: NavigationOptions): Promise<NavigationResult>
  redirect(path: PagePath, query?: QueryInput, options?: NavigationOptions): Promise<NavigationResult>
  /** Closes the top pages. Resolves with 'done' when the page beneath is on top, and with 'failed' if there is none. */
  back(delta?: number, options?: NavigationOptions): Promise<NavigationResult>
  /**
   * Goes back as the user does with the phone's back key, a swipe or a back arrow. This first ends a loading or closes
   * a popup. On the last page, it opens the home page or, if that page is a tab, leaves the app.
   */
  userBack(delta?: number, options?: NavigationOptions): Promise<NavigationResult>
  /** Closes all pages and opens only this one. */
  relaunch(path: PagePath, query?: QueryInput): Promise<NavigationResult>
  /**
   * Opens a tab and closes all pages that aren't tabs. With `checkLeave`, it calls their leave checks
   * first: use it after a tap.
   */
  switchTab(path: PagePath, options?: { checkLeave?: boolean }): Promise<NavigationResult>
  /** Closes the page with this key, even if others cover it. */
  close(key: string): Promise<NavigationResult>
  /**
   * Opens a route with a query, such as one from the gateway. Opens tabs with `checkLeave`. Resolves with
   * 'failed' for an unknown route.
   */
  open(url: string, options?: NavigationOptions): Promise<NavigationResult>
  /** Resolves when all navigations that were started before have ended. */
  settled(): Promise<unknown>
  /** Returns the open pages, from bottom to top. */
  pages(): OpenPage[]
  /** Returns the route of the top page, or an empty text. */
  topRoute(): string
  /**
   * Returns the key of the top page, or an empty text. Compare it to find out whether the user
   * is still on the same page.
   */
  topKey(): string
  /**
   * Returns whether a page is still open, on top or beneath others. If not, the user no longer waits
   * there. True for an empty key.
   */
  isOpen(key: string): boolean
  setTabBarVisible(visible: boolean): void
}
