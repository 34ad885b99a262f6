import { type Component, shallowReactive } from 'vue'
import { createListeners } from '@/base/listeners'
import { buildQuery, parseRoute } from '@/base/urls'
import { backPressHandled, frontPage } from './backPress'
import { maskedLoading } from './loading'
import { Page, type PageAnimation } from './page'
import { isPageRoute, type PagePath, type PageRoute, type PageRow, pageRows, routeOf } from './pageTable'
import type { Guard, Navigation, NavigationResult, NavigationTarget, OpenPage, Query, QueryInput } from './types'

const home: PageRoute = 'pages/home/index'

const isTab = (row: PageRow | undefined): boolean => row?.tab !== undefined
const notTab = (row: PageRow): boolean => !isTab(row)

export const toQuery = (input: QueryInput): Query => {
  const given = Object.entries(input).filter(([, value]) => value !== null && value !== undefined)
  return Object.fromEntries(given.map(([name, value]) => [name, String(value)]))
}
const targetOf = ({ route, query }: Pick<OpenPage, 'route' | 'query'>): NavigationTarget => ({
  url: route,
  query,
  search: buildQuery(query),
})

interface PageStackOptions {
  load(route: PageRoute): Component | Promise<Component>
  /** What the user's own back does on a tab page. */
  leaveApp(): Promise<void>
}

export function createPageStack({ load, leaveApp }: PageStackOptions) {
  /**
   * `open`: what the user can go back through. `tabs`: the tab pages opened so far, which keep their state.
   * `waiting`: the guard is being asked, which may take as long as a request. `over`: drawn over every page.
   */
  const state = shallowReactive({
    open: [] as readonly Page[],
    tabs: [] as readonly Page[],
    tabBarVisible: true,
    waiting: false,
    over: undefined as Component | undefined,
  })
  const everyPage = { show: createListeners<OpenPage>() }
  const afterNavigation = createListeners<NavigationTarget>()
  const missingPage = createListeners<string>()
  const middleButtonTap = createListeners()
  const tabSwitch = createListeners<string>()
  let guard: Guard | undefined
  let foreground = true

  const top = (): Page | undefined => state.open.at(-1)
  const layers = (): Page[] => [...state.tabs, ...state.open.filter((page) => !page.isTab)]
  /** What has come to rest over a page. A tab page that isn't open lies beneath every open one. */
  const restingOver = (page: Page): Page[] => state.open.slice(state.open.indexOf(page) + 1).filter(({ settled }) => settled)
  const covered = (page: Page): boolean => restingOver(page).some(({ row }) => row.background !== 'transparent')

  const keyPrefix = Date.now().toString(36)
  let lastKey = 0
  function create(route: PageRoute, query: Query, opening: PageAnimation = 'none', key = `${keyPrefix}-${++lastKey}`): Page {
    const page = shallowReactive(new Page(key, route, query, () => nav.close(key)))
    if (opening === 'none') page.settled = true
    else page.animation = opening
    return page
  }

  async function fetchComponent(page: Page): Promise<void> {
    page.failed = false
    try {
      const component = load(page.route)
      // One that is there already draws with its layer.
      page.component = component instanceof Promise ? await component : component
    } catch (error) {
      console.error(error)
      page.failed = true
    }
  }

  /** Tells the pages what the user sees of them now. */
  function update(): void {
    const seen = foreground ? top() : undefined
    for (const page of layers()) {
      if (page.shown && page !== seen) {
        page.shown = false
        page.events.hide.tell()
      }
    }
    if (!seen?.mounted || seen.shown) return
    seen.shown = true
    seen.events.show.tell()
    everyPage.show.tell(seen)
  }

  /** Whatever opens or closes pages ends here. */
  function change(open: readonly Page[], closed: readonly Page[] = [], leaving?: PageAnimation): void {
    const before = top()
    const tabs = state.tabs.filter((tab) => !closed.includes(tab))
    state.tabs = [...tabs, ...open.filter((page) => page.isTab && !tabs.includes(page))]
    state.open = open
    frontPage.value = top()?.key
    for (const page of [...closed].reverse()) {
      page.animation = leaving ?? page.animation
      page.events.unload.tell()
    }
    update()
    const now = top()
    if (now && now !== before) afterNavigation.tell(targetOf(now))
  }

  let queue: Promise<unknown> = Promise.resolve()
  /** What the guard opens in place of a refused page, once the refusal is complete. */
  let instead: (() => void) | undefined

  /** One operation after another, in the order of the calls. */
  function run(operation: () => NavigationResult | Promise<NavigationResult>): Promise<NavigationResult> {
    const result = queue.then(operation).catch((error): NavigationResult => {
      console.error(error)
      return 'failed'
    })
    queue = result.then(() => {
      const open = instead
      instead = undefined
      open?.()
    })
    return result
  }

  /** Set while the guard is asked: refuses the navigation that waits for it. */
  let giveUp: (() => void) | undefined

  async function passes(to: NavigationTarget, from: OpenPage | undefined = top()): Promise<boolean> {
    if (!guard) return true
    const givenUp = new Promise<false>((resolve) => {
      giveUp = () => resolve(false)
    })
    // Most answers come before this.
    const timer = setTimeout(() => {
      state.waiting = true
    })
    try {
      const answer = await Promise.race([guard(to, from ? targetOf(from) : null), givenUp])
      if (typeof answer === 'function') instead = answer
      return answer === true
    } finally {
      giveUp = undefined
      clearTimeout(timer)
      state.waiting = false
    }
  }

  async function mayLeave(pages: readonly Page[]): Promise<boolean> {
    // One that several pages have is asked once.
    const checks = new Set([...pages].reverse().flatMap((page) => [...page.leaveChecks]))
    for (const allows of checks) if (!(await allows())) return false
    return true
  }

  /** `fits`: the rows that this operation can open. */
  const goTo = (path: string, input: QueryInput, fits: (row: PageRow) => boolean, open: (route: PageRoute, query: Query) => void) =>
    run(async () => {
      const route = routeOf(path)
      if (!isPageRoute(route)) {
        missingPage.tell(route)
        return 'failed'
      }
      if (!fits(pageRows[route]!)) return 'failed'
      const query = toQuery(input)
      if (!(await passes(targetOf({ route, query })))) return 'refused'
      open(route, query)
      return 'done'
    })

  const nav: Navigation = {
    push: (path, input = {}, { animation = 'slide' } = {}) =>
      goTo(path, input, notTab, (route, query) => change([...state.open, create(route, query, animation)])),

    redirect: (path, input = {}, { animation } = {}) =>
      goTo(path, input, notTab, (route, query) =>
        change([...state.open.slice(0, -1), create(route, query, animation)], state.open.slice(-1), 'none'),
      ),

    relaunch: (path, input = {}) =>
      goTo(
        path,
        input,
        () => true,
        (route, query) => change([create(route, query)], layers(), 'none'),
      ),

    async switchTab(path, { asks = false } = {}) {
      const leave = async () => ((await mayLeave(state.open.filter((page) => !page.isTab))) ? 'done' : 'refused')
      if (asks && (await run(leave)) !== 'done') return 'refused'
      tabSwitch.tell(routeOf(path))
      return goTo(path, {}, isTab, (route) => {
        const tab = state.tabs.find((known) => known.route === route) ?? create(route, {})
        const closed = state.open.filter((page) => !page.isTab)
        change([tab], closed, 'none')
      })
    },

    open(url, options) {
      const { path, params } = parseRoute(url)
      const to = `/${routeOf(path)}` as PagePath
      return isTab(pageRows[routeOf(path)]) ? nav.switchTab(to, { asks: true }) : nav.push(to, params, options)
    },

    back: (delta = 1, { animation } = {}) =>
      run(async () => {
        const rest = Math.max(1, state.open.length - Math.max(1, delta))
        const closed = state.open.slice(rest)
        if (!closed.length) return 'failed'
        if (!(await mayLeave(closed))) return 'refused'
        change(state.open.slice(0, rest), closed, animation)
        return 'done'
      }),

    /** What the user sees uppermost takes the press: a loading, the wait for the guard, a question or popup, the page. */
    async userBack(delta = 1, options) {
      const loading = maskedLoading()
      if (loading?.back === 'locked') return 'refused'
      loading?.leave()
      if (loading?.back === 'stays') return 'refused'
      // Before the handlers: one that leads elsewhere would wait for the guard, too.
      if (giveUp) {
        giveUp()
        return 'refused'
      }
      if (await backPressHandled()) return 'refused'
      if (state.open.length > 1) return nav.back(delta, options)
      // The last page stays: who gives up waiting doesn't want to leave the app as well.
      if (loading) return 'refused'
      const last = top()
      if (!last) return 'failed'
      const answer = await run(async () => ((await mayLeave([last])) ? 'done' : 'refused'))
      if (answer !== 'done') return answer
      if (!last.isTab) return nav.switchTab(`/${home}`)
      await leaveApp()
      return 'done'
    },

    close: (key) =>
      run(() => {
        const page = state.open.find((open) => open.key === key)
        if (!page || page.isTab || state.open.length === 1) return 'failed'
        const others = state.open.filter((open) => open !== page)
        change(others, [page])
        return 'done'
      }),

    settled: () => run(() => 'done'),
    pages: () => state.open.map(({ key, route, query }) => ({ key, route, query })),
    topRoute: () => top()?.route ?? '',
    topKey: () => top()?.key ?? '',
    isOpen: (key) => !key || state.open.some((page) => page.key === key),
    setTabBarVisible(visible) {
      state.tabBarVisible = visible
    },
  }

  /** Opens pages of an earlier time under their own keys: after a reload, or forward in the browser's history. */
  async function restore(saved: readonly OpenPage[]): Promise<NavigationResult> {
    const pages = saved
      .filter(({ route }) => isPageRoute(route))
      .map(({ key, route, query }) => {
        const known = layers().find((page) => page.key === key || (page.isTab && page.route === route))
        return known ?? create(route, query, 'none', key)
      })
    const wanted = pages.at(-1)
    if (!wanted) return 'failed'
    const closed = state.open.filter((page) => !page.isTab && !pages.includes(page))
    // A login goes on to the page that it was opened from, so the guard has to hear of that one.
    if (!(await mayLeave(closed)) || !(await passes(targetOf(wanted), pages.at(-2)))) return 'refused'
    change(pages, closed, 'none')
    return 'done'
  }

  return {
    nav,
    state,
    top,
    layers,
    restingOver,
    covered,
    fetchComponent,
    everyPage,
    afterNavigation,
    missingPage,
    middleButtonTap,
    tabSwitch,
    restore: (saved: readonly OpenPage[]) => run(() => restore(saved)),
    /** Opens the home page, or what was open before a reload. */
    start: (saved: readonly OpenPage[] = []) =>
      run(async (): Promise<NavigationResult> => {
        const restored = await restore(saved).catch(console.error)
        if (restored !== 'done') change([create(home, {})])
        return 'done'
      }),
    setGuard(wanted: Guard): void {
      guard = wanted
    },
    /** The page's component stands: a first one, or a new one after a failed load. */
    mounted(page: Page): void {
      page.mounted = true
      page.shown = false
      update()
      page.events.ready.tell()
    },
    /** The app went to the background or came back. */
    setForeground(value: boolean): void {
      foreground = value
      update()
    },
  }
}
export type PageStack = ReturnType<typeof createPageStack>
