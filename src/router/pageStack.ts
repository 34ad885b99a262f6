import { type Component, shallowReactive } from 'vue'
import { createListeners } from '@/base/listeners'
import { buildQuery, parseRoute } from '@/base/urls'
import { handleBackPress, topPageKey } from './backPress'
import { maskedLoading } from './loading'
import { Page, type PageAnimation } from './page'
import { isPageRoute, isTabBarPage, type PagePath, type PageRoute, routeOf } from './pageTable'
import type { Guard, Navigation, NavigationResult, NavigationTarget, OpenPage, Query, QueryInput } from './types'

const home: PageRoute = 'pages/home/index'
const isNoTab = (route: PageRoute): boolean => !isTabBarPage(route)

export const toQuery = (input: QueryInput): Query => {
  const entries = Object.entries(input).filter(([, value]) => value !== null && value !== undefined)
  return Object.fromEntries(entries.map(([name, value]) => [name, String(value)]))
}
const targetOf = ({ route, query }: Pick<OpenPage, 'route' | 'query'>): NavigationTarget => ({
  url: route,
  query,
  search: buildQuery(query),
})

const addressOf = ({ route, query }: { route: string; query: Query }): string => `${route}?${buildQuery(query)}`

interface PageStackOptions {
  load(route: PageRoute): Component | Promise<Component>
  /** Called when the user goes back on a tab page. */
  leaveApp(): Promise<void>
}

export function createPageStack({ load, leaveApp }: PageStackOptions) {
  const state = shallowReactive({
    /** The pages that the user can go back through, from bottom to top. */
    openPages: [] as readonly Page[],
    /** All tab pages that have been opened. They keep their state. */
    tabs: [] as readonly Page[],
    tabBarVisible: true,
    /** The guard is running, which may take as long as a request. */
    waiting: false,
    /** A component to draw above every page. */
    over: undefined as Component | undefined,
  })
  const everyPage = { show: createListeners<OpenPage>() }
  const afterNavigation = createListeners<NavigationTarget>()
  const missingPage = createListeners<string>()
  const middleButtonTap = createListeners()
  const tabSwitch = createListeners<string>()
  let guard: Guard | undefined
  let foreground = true

  const top = (): Page | undefined => state.openPages.at(-1)
  const layers = (): Page[] => [...state.tabs, ...state.openPages.filter((page) => !page.isTab)]
  /** Returns the pages above a page that aren't moving. A tab page that isn't open counts as beneath all open pages. */
  const restingPagesAbove = (page: Page): Page[] =>
    state.openPages.slice(state.openPages.indexOf(page) + 1).filter(({ isMoving }) => !isMoving)
  const isCovered = (page: Page): boolean => restingPagesAbove(page).some(({ row }) => row.background !== 'transparent')

  const keyPrefix = Date.now().toString(36)
  let lastKey = 0
  function create(
    route: PageRoute,
    query: Query,
    opening: PageAnimation = 'none',
    key = `${keyPrefix}-${++lastKey}`,
  ): Page {
    const page = shallowReactive(new Page(key, route, query, () => nav.close(key)))
    if (opening === 'none') page.isMoving = false
    else page.animation = opening
    return page
  }

  async function fetchComponent(page: Page): Promise<void> {
    page.failed = false
    try {
      const component = load(page.route)
      // A component that has already been loaded is drawn together with its layer.
      page.component = component instanceof Promise ? await component : component
    } catch (error) {
      console.error(error)
      page.failed = true
    }
  }

  /** Calls the hide and show listeners of the pages, depending on what the user sees now. */
  function update(): void {
    const seen = foreground ? top() : undefined
    for (const page of layers()) {
      if (page.shown && page !== seen) {
        page.shown = false
        page.events.hide.emit()
      }
    }
    if (!seen?.mounted || seen.shown) return
    seen.shown = true
    seen.events.show.emit()
    everyPage.show.emit(seen)
  }

  /** Everything that opens or closes pages calls this in the end. */
  function setOpenPages(open: readonly Page[], closed: readonly Page[] = [], leaving?: PageAnimation): void {
    const before = top()
    const tabs = state.tabs.filter((tab) => !closed.includes(tab))
    state.tabs = [...tabs, ...open.filter((page) => page.isTab && !tabs.includes(page))]
    state.openPages = open
    topPageKey.value = top()?.key
    for (const page of [...closed].reverse()) {
      page.animation = leaving ?? page.animation
      page.events.unload.emit()
    }
    update()
    const now = top()
    if (now && now !== before) afterNavigation.emit(targetOf(now))
  }

  let queue: Promise<unknown> = Promise.resolve()
  /** Opens what the guard wants instead of a refused page. Called once the refusal is complete. */
  let openInstead: (() => void) | undefined

  /** Runs operations one after another, in the order of the calls. */
  function enqueue(operation: () => NavigationResult | Promise<NavigationResult>): Promise<NavigationResult> {
    const result = queue.then(operation).catch((error): NavigationResult => {
      console.error(error)
      return 'failed'
    })
    queue = result.then(() => {
      const openOther = openInstead
      openInstead = undefined
      openOther?.()
    })
    return result
  }

  /** Refuses the navigation that is waiting for the guard. Only set while the guard is running. */
  let cancelGuard: (() => void) | undefined

  async function guardAllows(to: NavigationTarget, from: OpenPage | undefined = top()): Promise<boolean> {
    if (!guard) return true
    const cancelled = new Promise<false>((resolve) => {
      cancelGuard = () => resolve(false)
    })
    // The guard has usually finished before this runs.
    const timer = setTimeout(() => {
      state.waiting = true
    })
    try {
      const answer = await Promise.race([guard(to, from ? targetOf(from) : null), cancelled])
      if (typeof answer === 'function') openInstead = answer
      return answer === true
    } finally {
      cancelGuard = undefined
      clearTimeout(timer)
      state.waiting = false
    }
  }

  async function mayLeave(pages: readonly Page[]): Promise<boolean> {
    // A check that several pages share is called only once.
    const checks = new Set([...pages].reverse().flatMap((page) => [...page.leaveChecks]))
    for (const allows of checks) if (!(await allows())) return false
    return true
  }

  /** Opens a page with `show`, if `canOpen` returns true for it and the guard allows it. */
  const goTo = (
    path: string,
    input: QueryInput,
    canOpen: (route: PageRoute) => boolean,
    show: (route: PageRoute, query: Query) => void,
  ) =>
    enqueue(async () => {
      const route = routeOf(path)
      if (!isPageRoute(route)) {
        missingPage.emit(route)
        return 'failed'
      }
      if (!canOpen(route)) return 'failed'
      const query = toQuery(input)
      if (!(await guardAllows(targetOf({ route, query })))) return 'refused'
      show(route, query)
      return 'done'
    })

  /** The pages that `pushOnce` is opening, by their address. */
  const pushed = new Map<string, Promise<NavigationResult>>()

  const nav: Navigation = {
    push: (path, input = {}, { animation = 'slide' } = {}) =>
      goTo(path, input, isNoTab, (route, query) => setOpenPages([...state.openPages, create(route, query, animation)])),

    pushOnce(path, input = {}, options) {
      const address = addressOf({ route: routeOf(path), query: toQuery(input) })
      const page = top()
      if (page && addressOf(page) === address) return Promise.resolve('done')
      const running = pushed.get(address) ?? nav.push(path, input, options).finally(() => pushed.delete(address))
      pushed.set(address, running)
      return running
    },

    redirect: (path, input = {}, { animation } = {}) =>
      goTo(path, input, isNoTab, (route, query) =>
        setOpenPages(
          [...state.openPages.slice(0, -1), create(route, query, animation)],
          state.openPages.slice(-1),
          'none',
        ),
      ),

    relaunch: (path, input = {}) =>
      goTo(
        path,
        input,
        () => true,
        (route, query) => setOpenPages([create(route, query)], layers(), 'none'),
      ),

    async switchTab(path, { checkLeave = false } = {}) {
      const leave = async () => ((await mayLeave(state.openPages.filter((page) => !page.isTab))) ? 'done' : 'refused')
      if (checkLeave && (await enqueue(leave)) !== 'done') return 'refused'
      tabSwitch.emit(routeOf(path))
      return goTo(path, {}, isTabBarPage, (route) => {
        const tab = state.tabs.find((known) => known.route === route) ?? create(route, {})
        const closed = state.openPages.filter((page) => !page.isTab)
        setOpenPages([tab], closed, 'none')
      })
    },

    open(url, options) {
      const { path, params } = parseRoute(url)
      const to = `/${routeOf(path)}` as PagePath
      return isTabBarPage(path) ? nav.switchTab(to, { checkLeave: true }) : nav.push(to, params, options)
    },

    back: (delta = 1, { animation } = {}) =>
      enqueue(async () => {
        const rest = Math.max(1, state.openPages.length - Math.max(1, delta))
        const closed = state.openPages.slice(rest)
        if (!closed.length) return 'failed'
        if (!(await mayLeave(closed))) return 'refused'
        setOpenPages(state.openPages.slice(0, rest), closed, animation)
        return 'done'
      }),

    /**
     * The uppermost thing on the screen handles the back press: a loading, the wait for the guard, a
     * dialog or popup, or the page.
     */
    async userBack(delta = 1, options) {
      const loading = maskedLoading()
      if (loading?.back === 'locked') return 'refused'
      loading?.leave()
      if (loading?.back === 'stays') return 'refused'
      // This comes before the handlers, because one that opens another page would have to wait for the guard as well.
      if (cancelGuard) {
        cancelGuard()
        return 'refused'
      }
      if (await handleBackPress()) return 'refused'
      if (state.openPages.length > 1) return nav.back(delta, options)
      // The last page stays open: users who stop waiting don't want to leave the app as well.
      if (loading) return 'refused'
      const last = top()
      if (!last) return 'failed'
      const answer = await enqueue(async () => ((await mayLeave([last])) ? 'done' : 'refused'))
      if (answer !== 'done') return answer
      if (!last.isTab) return nav.switchTab(`/${home}`)
      await leaveApp()
      return 'done'
    },

    close: (key) =>
      enqueue(() => {
        const page = state.openPages.find((each) => each.key === key)
        if (!page || page.isTab || state.openPages.length === 1) return 'failed'
        const others = state.openPages.filter((each) => each !== page)
        setOpenPages(others, [page])
        return 'done'
      }),

    settled: () => enqueue(() => 'done'),
    pages: () => state.openPages.map(({ key, route, query }) => ({ key, route, query })),
    topRoute: () => top()?.route ?? '',
    topKey: () => top()?.key ?? '',
    isOpen: (key) => !key || state.openPages.some((page) => page.key === key),
    setTabBarVisible(visible) {
      state.tabBarVisible = visible
    },
  }

  /**
   * Opens saved pages again with their previous keys, after a reload or when the user goes forward
   * in the browser's history.
   */
  async function restore(saved: readonly OpenPage[]): Promise<NavigationResult> {
    const pages = saved
      .filter(({ route }) => isPageRoute(route))
      .map(({ key, route, query }) => {
        const known = layers().find((page) => page.key === key || (page.isTab && page.route === route))
        return known ?? create(route, query, 'none', key)
      })
    const wanted = pages.at(-1)
    if (!wanted) return 'failed'
    const closed = state.openPages.filter((page) => !page.isTab && !pages.includes(page))
    // After a login, the user returns to the page from which it was opened, so the guard has to know that page.
    if (!(await mayLeave(closed)) || !(await guardAllows(targetOf(wanted), pages.at(-2)))) return 'refused'
    setOpenPages(pages, closed, 'none')
    return 'done'
  }

  return {
    nav,
    state,
    top,
    layers,
    restingPagesAbove,
    isCovered,
    fetchComponent,
    everyPage,
    afterNavigation,
    missingPage,
    middleButtonTap,
    tabSwitch,
    restore: (saved: readonly OpenPage[]) => enqueue(() => restore(saved)),
    /** Opens the pages that were open before a reload. Without any, or if they can't be opened, opens the home page. */
    start: (saved: readonly OpenPage[] = []) =>
      enqueue(async (): Promise<NavigationResult> => {
        const restored = await restore(saved).catch(console.error)
        if (restored !== 'done') setOpenPages([create(home, {})])
        return 'done'
      }),
    setGuard(wanted: Guard): void {
      guard = wanted
    },
    /** Called when a page's component has been mounted, also when that happens again after a failure. */
    mounted(page: Page): void {
      page.mounted = true
      page.shown = false
      update()
      page.events.ready.emit()
    },
    /** Called when the app has gone to the background or come back. */
    setForeground(value: boolean): void {
      foreground = value
      update()
    },
  }
}
export type PageStack = ReturnType<typeof createPageStack>
