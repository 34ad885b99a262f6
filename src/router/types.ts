import type { PagePath, PageRoute } from './pageTable'

/** What a page is opened with. Numbers and booleans arrive as text; missing values are left out. */
export type QueryInput = Record<string, string | number | boolean | null | undefined>
export type Query = Record<string, string>

/** 'refused': the guard, or a page that can't be left now, said no. That is no failure: no fallback must run. */
export type NavigationResult = 'done' | 'refused' | 'failed'

export interface NavigationOptions {
  animation?: 'slide' | 'fade-in' | 'none'
}

/** Where a navigation leads, or the page it leaves. */
export interface NavigationTarget {
  /** The route, without a leading "/" and without a query. */
  url: string
  query: Query
  /** The query as text, without "?". */
  search: string
}

/**
 * Asked before every push, redirect, relaunch and tab switch (taps on the tab bar too). Answers true to let it go on.
 * A function is run once the refusal is complete: there the guard opens what it wants instead.
 */
export type Guard = (to: NavigationTarget, from: NavigationTarget | null) => Promise<boolean | (() => void)>

export interface OpenPage {
  key: string
  route: PageRoute
  query: Query
}

/** One at a time, in the order of the calls. */
export interface Navigation {
  push(path: PagePath, query?: QueryInput, options?: NavigationOptions): Promise<NavigationResult>
  redirect(path: PagePath, query?: QueryInput, options?: NavigationOptions): Promise<NavigationResult>
  /** Closes the top pages. 'done' once the page beneath is on top; 'failed' when there is none to go back to. */
  back(delta?: number, options?: NavigationOptions): Promise<NavigationResult>
  /**
   * The user's own way back: the phone's back key, a swipe, a back arrow. It ends a waiting or closes a popup first; a page with none
   * beneath leads to the home page, a tab page out of the app.
   */
  userBack(delta?: number, options?: NavigationOptions): Promise<NavigationResult>
  /** Closes everything and opens only this page. */
  relaunch(path: PagePath, query?: QueryInput): Promise<NavigationResult>
  /** Closes all pages but the tabs. `asks`: for a tap, which mustn't close what can't be left without a question. */
  switchTab(path: PagePath, options?: { asks?: boolean }): Promise<NavigationResult>
  /** Closes one given page, even when others cover it. */
  close(key: string): Promise<NavigationResult>
  /** Opens a route with a query text that came from outside, a tab with `asks`; 'failed' for an unknown route. */
  open(url: string, options?: NavigationOptions): Promise<NavigationResult>
  /** Ends with the navigations that have begun before. */
  settled(): Promise<unknown>
  /** The open pages, bottom to top. */
  pages(): OpenPage[]
  /** The top page's route, or the empty text. */
  topRoute(): string
  /** Its key, or the empty text: whether the user is still on the same page. */
  topKey(): string
  /** Whether a page is still there, on top or beneath others: on a closed one nobody waits. The empty text is none that could close. */
  isOpen(key: string): boolean
  setTabBarVisible(visible: boolean): void
}
