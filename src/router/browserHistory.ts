import { watch } from 'vue'
import { bus } from '@/base/bus'
import { buildQuery, parseRoute } from '@/base/urls'
import { privateAddressPages, trustingPages } from './pageLists'
import { type PageStack, toQuery } from './pageStack'
import { isPageRoute, isTabBarPage, routeOf } from './pageTable'
import type { OpenPage } from './types'

/**
 * The browser's history mirrors the page stack: entry n contains the lowest n pages. Entry 0 shows the same page as
 * entry 1. Without it, the app wouldn't notice when the user goes back on the first page. The address only contains the
 * route, because a query may be private.
 */
interface Entry {
  depth: number
  pages: OpenPage[]
}

/** Pages above this depth have no history entry of their own, because browsers keep only 50 entries. */
const maxDepth = 40

/**
 * Returns what the browser may store of a page: no tokens, and no private URLs of web pages. The
 * pages can do without these.
 */
export function withoutSecrets({ key, route, query }: OpenPage): OpenPage {
  const { token: _token, ...stored } = query
  if (privateAddressPages.includes(route)) delete stored.url
  return { key, route, query: stored }
}

const entryOf = (state: unknown): Entry | null => {
  const entry = state as Partial<Entry> | null
  return typeof entry?.depth === 'number' && Array.isArray(entry.pages) ? (entry as Entry) : null
}

/**
 * Returns the page for an address, above the home page. Anyone can make up an address, so the URL of a web page is
 * removed from it if the app would trust that web page.
 */
function pagesOf(address: string): OpenPage[] {
  const { path, params } = parseRoute(address)
  const route = routeOf(path)
  if (!isPageRoute(route)) return []
  if (trustingPages.includes(route)) delete params.url
  const page: OpenPage = { key: 'addressed', route, query: toQuery(params) }
  return isTabBarPage(route) ? [page] : [{ key: 'home', route: 'pages/home/index', query: {} }, page]
}

/**
 * Whether the browser has animated the step itself, as iPhones do when the user swipes. A second animation
 * would look like flickering.
 */
const isAlreadyAnimated = (event: PopStateEvent): boolean =>
  event.hasUAVisualTransition || CSS.supports('-webkit-touch-callout', 'none')

/** Keeps the browser's history and the page stack in sync. */
export function followPageStack({ nav, state, start, restore }: PageStack) {
  let depth = 0
  /** The number of the user's steps in the history that the page stack is still handling. */
  let pendingSteps = 0
  /** The app is being left during a step of the user, so the history doesn't have to follow the page stack after it. */
  let leaving = false
  /** Until this time, a step that has timed out may still arrive. */
  let lateUntil = 0
  /** Ends the running `travel`. Undefined if there is none. */
  let arrived: (() => void) | undefined

  const wantedDepth = (): number => Math.min(state.openPages.length, maxDepth)
  const write = (how: 'pushState' | 'replaceState'): void => {
    // The uppermost entry also contains the pages above `maxDepth`.
    const pages = depth === wantedDepth() ? nav.pages() : nav.pages().slice(0, depth)
    const entry: Entry = { depth, pages: pages.map(withoutSecrets) }
    const shownPage = pages.at(-1) ?? nav.pages()[0]
    history[how](entry, '', `#/${shownPage?.route ?? ''}`)
  }

  /** Goes this number of steps forward in the browser's history, or back if it is negative. */
  const travel = (steps: number): Promise<void> =>
    new Promise((resolve) => {
      arrived = () => {
        clearTimeout(timer)
        arrived = undefined
        resolve()
      }
      // There is no event for a step that only changes a frame inside a page.
      const timer = setTimeout(() => {
        lateUntil = performance.now() + 2000
        arrived?.()
      }, 150)
      // If the browser supports it, go directly to the page's own entry and skip the steps of such frames.
      const target = window.navigation?.entries()[navigation.currentEntry!.index + steps]
      if (target) navigation.traverseTo(target.key).committed?.catch(() => {})
      else history.go(steps)
    })

  /**
   * Goes back past the entries of all closed pages, even if a new page opens meanwhile: its entry must follow
   * those of the open pages.
   */
  async function goBack(): Promise<void> {
    let goal = wantedDepth()
    for (let tries = 0; depth > goal && tries < maxDepth; tries++) {
      await travel(goal - depth)
      goal = Math.min(goal, wantedDepth())
    }
  }

  /** The closed pages belonged to another user, so their entries have to be removed. */
  let mustRemoveEntries = false
  bus.on('user:gone', () => {
    mustRemoveEntries = true
  })

  let isSyncing = false
  async function syncHistory(): Promise<void> {
    if (isSyncing || pendingSteps > 0 || !state.openPages.length) return
    isSyncing = true
    await goBack()
    if (mustRemoveEntries) {
      mustRemoveEntries = false
      // Only adding a new entry removes the following ones, to which the browser could otherwise go forward.
      depth++
      write('pushState')
      await goBack()
    }
    isSyncing = false
    while (depth < wantedDepth()) {
      depth++
      write('pushState')
    }
    write('replaceState')
  }

  async function handlePopState(event: PopStateEvent): Promise<void> {
    const entry = entryOf(event.state)
    if (arrived) {
      depth = entry?.depth ?? depth
      return arrived()
    }
    if (performance.now() < lateUntil) {
      depth = entry?.depth ?? depth
      return syncHistory()
    }
    const before = depth
    pendingSteps++
    if (!entry) {
      // The user has typed an address. Its history entry stands for the current top page until the new page is open.
      const typed = pagesOf(location.hash.slice(1)).at(-1)
      depth++
      write('replaceState')
      if (typed) await nav.open(`${typed.route}?${buildQuery(typed.query)}`)
    } else {
      depth = entry.depth
      if (depth > before) await restore(entry.pages)
      else await nav.userBack(before - depth, { animation: isAlreadyAnimated(event) ? 'none' : undefined })
    }
    pendingSteps--
    if (leaving) {
      leaving = false
      return
    }
    // If pages have refused to close, the browser returns to their entries.
    const goal = Math.min(wantedDepth(), before)
    if (!pendingSteps && depth < goal) await travel(goal - depth)
    await syncHistory()
  }

  return {
    async start(): Promise<void> {
      const entry = entryOf(history.state)
      depth = entry?.depth ?? 0
      addEventListener('popstate', (event) => void handlePopState(event))
      await start(entry?.pages ?? pagesOf(location.hash.slice(1)))
      if (!entry) write('replaceState')
      watch(() => state.openPages, syncHistory, { flush: 'sync' })
      await syncHistory()
    },
    /** Goes back to the site that the user has visited before the app. */
    leave(): void {
      leaving = pendingSteps > 0
      history.go(-depth - 1)
    },
  }
}
