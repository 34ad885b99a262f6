import type { Page, Request } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { pageRows } from '../src/router/pageTable'
import { type Start, startApp } from './app'
import { allPages, type Visit } from './pages'

/** Returns what a user would find wrong with the page on top. Runs in the browser, which may be an old one. */
function findProblems(): string[] {
  const layer = [...document.querySelectorAll<HTMLElement>('.page:not([inert])')].pop()
  if (!layer) return ['no page reacts to taps']
  const nativeBar = layer.querySelector('.native-bar')
  const bar = nativeBar?.getBoundingClientRect().bottom ?? 90
  const hasBar = nativeBar !== null || layer.matches('.page-transparent, .page-with-tabs')

  const inSight = (element: Element) => {
    const { top, bottom, left, right } = element.getBoundingClientRect()
    const isOnScreen = bottom > Math.max(top, 0) && right > Math.max(left, 0) && top < innerHeight && left < innerWidth
    return isOnScreen && getComputedStyle(element).visibility === 'visible'
  }
  const things = 'img, svg, canvas, video, iframe, input, textarea, button, .van-icon'
  const hasText = (element: Element) => [...element.childNodes].some((node) => node instanceof Text && node.data.trim())
  const loaders = '.van-loading, .w-loading, .skeleton, .skeleton-list, .van-skeleton'
  const shown = [...layer.querySelectorAll('*')]
    .filter((element) => (element.matches(things) || hasText(element)) && !element.closest(loaders) && inSight(element))
    .map((element) => element.getBoundingClientRect())
  const isLoading = [...layer.querySelectorAll(loaders)].some(
    (element) => !element.closest('button') && inSight(element),
  )

  const wrong: string[] = []
  if (!hasBar && !shown.some(({ top }) => top < bar)) wrong.push('shows no title and no bar')
  if (!shown.some(({ bottom }) => bottom > bar)) wrong.push('shows nothing below its bar')
  if (isLoading) wrong.push('is still loading')
  const [raw] = /undefined|NaN|\bnull\b|\[object/.exec(layer.textContent!) ?? []
  if (raw) wrong.push(`shows "${raw}"`)
  for (const picture of layer.querySelectorAll('img')) {
    if (!picture.complete && inSight(picture)) wrong.push(`is still loading the picture ${picture.src}`)
    // Only the app's own pictures are checked, because those of the gateway are missing offline.
    else if (picture.complete && !picture.naturalWidth && picture.src.includes('/static/'))
      wrong.push(`can't load the picture ${picture.src}`)
  }
  return wrong
}

/** Collects an app's errors, and its requests that are still waiting for a response. */
class Watch {
  readonly errors: string[] = []
  readonly waiting = new Set<Request>()

  constructor(app: Page, isOffline = false) {
    app.on('pageerror', (error) => this.errors.push(`throws ${error.stack ?? error}`))
    app.on('console', (message) => {
      const text = message.text()
      if (isOffline && text.includes('net::ERR_')) return
      if (message.type() === 'error' || text.startsWith('[Vue warn]'))
        this.errors.push(`${text} ${message.location().url}`)
    })
    app.on('request', (request) => request.url().includes('/app/api/') && this.waiting.add(request))
    app.on('requestfailed', (request) => this.waiting.delete(request))
    app.on('requestfinished', async (request) => {
      if (!this.waiting.delete(request)) return
      // Codes below 1000 come from the sample gateway itself: it doesn't know the request, or the
      // app sent it incorrectly.
      const answer = await request
        .response()
        .then((response) => response?.json())
        .catch(() => null)
      const error = answer?.error
      if (error?.code > 0 && error.code < 1000) this.errors.push(error.msg)
    })
  }
}

const home = 'pages/home/index'
const topRoute = (app: Page) => app.evaluate(() => window.lizhou.nav.topRoute())

/**
 * Repeats the check until it has found nothing wrong several times in a row, or the time is up.
 * Returns the last result.
 */
async function waitUntilFine(ask: () => Promise<string[]>): Promise<string[]> {
  const end = Date.now() + 40_000
  for (let calm = 0; ; calm++) {
    const wrong = await ask()
    if (wrong.length) calm = 0
    if (calm === 3 || Date.now() > end) return wrong
    await new Promise((done) => setTimeout(done, 60))
  }
}

/** Opens the page on top of the home page and waits until it has finished loading. */
async function open(
  app: Page,
  watch: Watch,
  { route, query = {}, before = () => {}, leadsTo = route }: Visit,
): Promise<string[]> {
  await app.evaluate(before)
  await app.evaluate(
    async ([path, queryValues]) => {
      const { nav } = window.lizhou
      const query = Object.entries(queryValues).map(([name, value]) => [
        name,
        `${value}`.replace(/^(?=\/sample\/)/, location.origin),
      ])
      const result = await nav.push(path, Object.fromEntries(query), { animation: 'none' })
      if (result === 'failed') await nav.switchTab(path)
    },
    [`/${route}`, query] as const,
  )
  return waitUntilFine(async () => {
    const top = await topRoute(app)
    if (top !== leadsTo)
      return [
        `opens ${top} instead. Add what this page needs to stay open, or the page that it should open, to e2e/pages.ts`,
      ]
    return watch.waiting.size ? ['is still waiting for a response'] : app.evaluate(findProblems)
  })
}

/** Leaves the page with the phone's back key. An open popup needs a press of its own. */
async function leave(app: Page, { route, holds }: Visit): Promise<string[]> {
  if (pageRows[route]!.tab !== undefined) await app.evaluate(() => window.lizhou.nav.switchTab('/pages/home/index'))
  for (let press = 0; press < 3 && (await topRoute(app)) !== home; press++)
    await app.evaluate(() => window.lizhou.nav.userBack())
  if (holds) return (await topRoute(app)) === home ? ['closes with the back key, but should stay open'] : []
  return waitUntilFine(async () => {
    const top = await topRoute(app)
    if (top !== home) return [`doesn't close with the back key: ${top} is on top`]
    const isFree = await app.evaluate(
      () => document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.closest('.page') !== null,
    )
    return isFree ? [] : ['leaves something on top of the page beneath']
  })
}

/**
 * Adds a test for each page, several of which run at once. A page must open without errors or warnings, show its bar
 * and something below it, and close again.
 */
export function testEveryPage(start: () => Start): void {
  // Each app opens one page after another. It isn't reused if something went wrong, or if the page
  // needed a state of its own.
  const free: [Page, Watch][] = []
  afterAll(() => Promise.all(free.map(([app]) => app.context().close())))

  // `test.each` would shorten long routes, so that nobody could run the test of such a page by its name.
  for (const page of allPages) {
    test.concurrent(page.route, async () => {
      if (!pageRows[page.route]) expect.fail(`src/${page.route}.vue has no row in src/router/pageTable.ts`)
      const state = start()
      const isOffline = state.sample?.offline
      const isAlone = Boolean(page.sample || page.before || page.holds)
      async function startNewApp(): Promise<[Page, Watch]> {
        const app = await startApp({ ...state, sample: { ...state.sample, ...page.sample }, isSignedIn: true })
        return [app, new Watch(app, isOffline)]
      }
      const freeApp = isAlone ? undefined : free.pop()
      const [app, watch] = freeApp ?? (await startNewApp())
      const wanted = isOffline && page.leadsOffline ? { ...page, leadsTo: page.leadsOffline, holds: false } : page
      const wrong = [...(await open(app, watch, wanted)), ...(await leave(app, wanted)), ...watch.errors.splice(0)]
      if (isAlone || wrong.length) await app.context().close()
      else free.push([app, watch])
      expect(wrong, wrong.join('\n')).toEqual([])
    })
  }
}
