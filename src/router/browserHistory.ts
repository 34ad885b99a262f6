import { watch } from 'vue'
import { bus } from '@/base/bus'
import { buildQuery, parseRoute } from '@/base/urls'
import { privateAddressPages, trustingPages } from './pageLists'
import { type PageStack, toQuery } from './pageStack'
import { isPageRoute, pageRows, routeOf } from './pageTable'
import type { OpenPage } from './types'

/**
 * The browser's history follows the page stack: entry n holds the lowest n pages, and entry 0, which shows the same as the
 * first, lets us hear of the user's back on it. The address names the page alone, since a query may hold what nobody else
 * should read.
 */
interface Entry {
  depth: number
  pages: OpenPage[]
}

/** Browsers keep 50 entries. Deeper pages share the last one. */
const deepest = 40

/** What the browser may keep of a page. Never stored: a token, and a web page's private address. Their pages know how to get on without. */
export const storable = ({ key, route, query: { token: _token, ...query } }: OpenPage): OpenPage => {
  if (privateAddressPages.includes(route)) delete query.url
  return { key, route, query }
}

const entryOf = (state: unknown): Entry | null => {
  const entry = state as Partial<Entry> | null
  return typeof entry?.depth === 'number' && Array.isArray(entry.pages) ? (entry as Entry) : null
}

/** The page that an address names, over the home page. Anybody can write one, so it names no web page that the app would trust. */
function pagesOf(address: string): OpenPage[] {
  const { path, params } = parseRoute(address)
  const route = routeOf(path)
  if (!isPageRoute(route)) return []
  if (trustingPages.includes(route)) delete params.url
  const page: OpenPage = { key: 'addressed', route, query: toQuery(params) }
  return pageRows[route]?.tab === undefined ? [{ key: 'home', route: 'pages/home/index', query: {} }, page] : [page]
}

/** The browser has shown the way itself, as iPhones do while the user swipes: a page that moved once more would flicker. */
const hasMoved = (event: PopStateEvent): boolean => event.hasUAVisualTransition || CSS.supports('-webkit-touch-callout', 'none')

export function followPageStack({ nav, state, start, restore }: PageStack) {
  let depth = 0
  /** Moves of the user that the page stack is still dealing with. */
  let moves = 0
  let leaving = false
  /** Until then, a step that was given up may still arrive. */
  let lateUntil = 0
  let arrived: (() => void) | undefined

  const wanted = (): number => Math.min(state.open.length, deepest)
  const write = (how: 'pushState' | 'replaceState'): void => {
    const pages = depth === wanted() ? nav.pages() : nav.pages().slice(0, depth)
    const entry: Entry = { depth, pages: pages.map(storable) }
    history[how](entry, '', `#/${(pages.at(-1) ?? nav.pages()[0])?.route ?? ''}`)
  }

  const travel = (steps: number): Promise<void> =>
    new Promise((resolve) => {
      arrived = () => {
        clearTimeout(timer)
        arrived = undefined
        resolve()
      }
      // Nothing tells of a step that only a frame inside a page takes part in.
      const timer = setTimeout(() => {
        lateUntil = performance.now() + 2000
        arrived?.()
      }, 150)
      // Where the browser can, straight to the page's own entry, past the steps of such frames.
      const entry = window.navigation?.entries()[navigation.currentEntry!.index + steps]
      if (entry) navigation.traverseTo(entry.key).committed?.catch(() => {})
      else history.go(steps)
    })

  /** All the way back, though a new page may open meanwhile: its entry must lie over those of open pages. */
  async function goBack(): Promise<void> {
    let goal = wanted()
    for (let tries = 0; depth > goal && tries < deepest; tries++) {
      await travel(goal - depth)
      goal = Math.min(goal, wanted())
    }
  }

  /** The closed pages were another user's. */
  let hasStrangers = false
  bus.on('user:gone', () => {
    hasStrangers = true
  })

  let following = false
  async function follow(): Promise<void> {
    if (following || moves > 0 || !state.open.length) return
    following = true
    await goBack()
    if (hasStrangers) {
      hasStrangers = false
      // Only a new entry removes those ahead of it, to which the browser could go forward.
      depth++
      write('pushState')
      await goBack()
    }
    following = false
    while (depth < wanted()) {
      depth++
      write('pushState')
    }
    write('replaceState')
  }

  async function moved(event: PopStateEvent): Promise<void> {
    const entry = entryOf(event.state)
    if (arrived) {
      depth = entry?.depth ?? depth
      return arrived()
    }
    if (performance.now() < lateUntil) {
      depth = entry?.depth ?? depth
      return follow()
    }
    const before = depth
    moves++
    if (!entry) {
      // The user has typed an address. Its entry goes to the page on top until the new one is open.
      const named = pagesOf(location.hash.slice(1)).at(-1)
      depth++
      write('replaceState')
      if (named) await nav.open(`${named.route}?${buildQuery(named.query)}`)
    } else {
      depth = entry.depth
      if (depth > before) await restore(entry.pages)
      else await nav.userBack(before - depth, { animation: hasMoved(event) ? 'none' : undefined })
    }
    moves--
    if (leaving) leaving = false
    else {
      if (!moves && depth < Math.min(wanted(), before)) await travel(Math.min(wanted(), before) - depth)
      await follow()
    }
  }

  return {
    async start(): Promise<void> {
      const entry = entryOf(history.state)
      depth = entry?.depth ?? 0
      addEventListener('popstate', (event) => void moved(event))
      await start(entry?.pages ?? pagesOf(location.hash.slice(1)))
      if (!entry) write('replaceState')
      watch(() => state.open, follow, { flush: 'sync' })
      await follow()
    },
    /** Goes back to where the user was before the app. */
    leave(): void {
      leaving = moves > 0
      history.go(-depth - 1)
    },
  }
}
