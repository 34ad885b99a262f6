import { buildQuery } from '@/base/urls'
import { routeOf } from '@/router'
import { isTabBarPage } from '@/router/pageTable'
import type { Query } from '@/router/types'
import { TRACK_EVENT } from './events'
import { reportedQuery } from './reportedQuery'
import { TRACK_CONFIG } from './trackConfig'

const home = 'pages/home/index'

const TRACK_PAGE_NAMES: Readonly<Record<string, string>> = {
  [home]: '首页',
  'pages/life/index': '本地生活',
  'pages/moment/index': '发圈',
  'pages/my/index': '我的',
}

/** In ms. For this time a page is named after the element that opened it. */
const aliasLife = 10_000

const queryText = (route: string, query: Query): string => {
  const fields = Object.entries(reportedQuery({ route, query })).filter(([, value]) => value !== '')
  return buildQuery(Object.fromEntries(fields)).slice(0, 300)
}

interface PageEvent {
  page: string
  referrer?: string
  durationMs?: number
  props?: object
}

/** Tracks which page the user sees and for how long, and knows the names of pages in the reports. */
export class PageViews {
  /** The last tracked page. It stays the same while the user is on pages that aren't tracked, or in another app. */
  private currentRoute = ''
  /** The page's name at the time when it was shown. */
  private currentPageName = ''
  /** When the user started to see the page. Undefined while no tracked page is visible. */
  private segmentStartTs: number | undefined
  /** The element of the home page that was tapped last. */
  private homeEntry = { name: '', ts: 0 }
  private readonly pageAlias = new Map<string, { name: string; expire: number }>()
  /**
   * The routes to track, including all routes that begin with them. Pages with an alias are tracked, too. If
   * it is empty, no page is.
   */
  private pageFilter: readonly string[] = Object.keys(TRACK_PAGE_NAMES)

  constructor(
    private readonly track: (
      event: typeof TRACK_EVENT.PAGE_VIEW | typeof TRACK_EVENT.PAGE_DURATION,
      fields: PageEvent,
    ) => void,
  ) {}

  /** Returns the display name of a route. A route without one, or any other text, is returned as it is. */
  translatePage(page: string): string {
    const route = routeOf(page)
    return this.aliasOf(route) ?? TRACK_PAGE_NAMES[route] ?? page
  }

  private aliasOf(route: string): string | undefined {
    const alias = this.pageAlias.get(route)
    return alias && alias.expire > Date.now() ? alias.name : undefined
  }

  markPageAlias(path: string, name: string): void {
    if (path && name) this.pageAlias.set(routeOf(path), { name, expire: Date.now() + aliasLife })
  }

  /** Remembers a tapped element of the home page, so that the page that it opens can be named after it. */
  noteHomeEntry(name: string): void {
    if (name) this.homeEntry = { name, ts: Date.now() }
  }

  private applyHomeEntryAlias(route: string): void {
    const { name, ts } = this.homeEntry
    this.homeEntry = { name: '', ts: 0 }
    if (Date.now() - ts <= aliasLife && this.currentRoute === home && !isTabBarPage(route))
      this.markPageAlias(route, name)
  }

  private isPageMatched(route: string): boolean {
    if (!this.pageFilter.length) return false
    return (
      this.aliasOf(route) !== undefined ||
      this.pageFilter.some((entry) => route === entry || route.startsWith(`${entry}/`))
    )
  }

  /** Sets the pages to track. Operators write them with or without a leading "/". */
  setPageFilter(pages: readonly unknown[]): void {
    this.pageFilter = pages
      .map((page) => (typeof page === 'string' ? page.trim().replace(/^\/+/, '') : ''))
      .filter(Boolean)
      .slice(0, TRACK_CONFIG.PAGES_MAX)
    if (!this.isPageMatched(this.currentRoute)) this.closeSegment()
  }

  show(route: string, query: Query): void {
    if (route === this.currentRoute && this.segmentStartTs !== undefined) return
    this.applyHomeEntryAlias(route)
    if (route !== this.currentRoute) this.closeSegment()
    if (!this.isPageMatched(route)) return
    if (route !== this.currentRoute) {
      const referrer = this.currentPageName || undefined
      this.currentRoute = route
      this.currentPageName = this.translatePage(route)
      this.track(TRACK_EVENT.PAGE_VIEW, {
        page: route,
        referrer,
        props: { path: route, query: queryText(route, query) || undefined },
      })
    }
    this.segmentStartTs = Date.now()
  }

  /** Reports how long the page was visible. Call this when the user no longer sees it. */
  closeSegment(): void {
    const start = this.segmentStartTs
    this.segmentStartTs = undefined
    if (start !== undefined)
      this.track(TRACK_EVENT.PAGE_DURATION, { page: this.currentPageName, durationMs: Date.now() - start })
  }
}
