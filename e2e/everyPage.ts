import type { Page, Request } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { pageRows } from '../src/router/pageTable'
import { type Start, startApp } from './app'
import { allPages, type Visit } from './pages'

/** What is wrong with the page on top, as a user sees it. Runs in the browser, also in an old one. */
function look(): string[] {
  const layer = [...document.querySelectorAll<HTMLElement>('.page:not([inert])')].pop()
  if (!layer) return ['no page can be used']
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
  const isLoading = [...layer.querySelectorAll(loaders)].some((element) => !element.closest('button') && inSight(element))

  const wrong: string[] = []
  if (!hasBar && !shown.some(({ top }) => top < bar)) wrong.push('shows no title and no bar')
  if (!shown.some(({ bottom }) => bottom > bar)) wrong.push('shows nothing below its bar')
  if (isLoading) wrong.push('is still loading')
  const [raw] = /undefined|NaN|\bnull\b|\[object/.exec(layer.textContent!) ?? []
  if (raw) wrong.push(`shows "${raw}"`)
  for (const picture of layer.querySelectorAll('img')) {
    if (!picture.complete && inSight(picture)) wrong.push(`still loads ${picture.src}`)
    // The gateway's own are missing offline.
    else if (picture.complete && !picture.naturalWidth && picture.src.includes('/static/')) wrong.push(`has no picture ${picture.src}`)
  }
  return wrong
}

/** What an app has complained of, and its requests that still wait for their answer. */
class Watch {
  readonly errors: string[] = []
  readonly waiting = new Set<Request>()

  constructor(app: Page, isOffline = false) {
    app.on('pageerror', (error) => this.errors.push(`throws ${error.stack ?? error}`))
    app.on('console', (message) => {
      const text = message.text()
      if (isOffline && text.includes('net::ERR_')) return
      if (message.type() === 'error' || text.startsWith('[Vue warn]')) this.errors.push(`${text} ${message.location().url}`)
    })
    app.on('request', (request) => request.url().includes('/app/api/') && this.waiting.add(request))
    app.on('requestfailed', (request) => this.waiting.delete(request))
    app.on('requestfinished', async (request) => {
      if (!this.waiting.delete(request)) return
      // Codes below 1000 are the sample gateway's own: it doesn't know the request, or the app asks wrongly.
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

/** Asks until nothing is wrong three times in a row. Answers what was wrong at the end. */
async function settle(ask: () => Promise<string[]>): Promise<string[]> {
  const end = Date.now() + 40_000
  for (let calm = 0; ; calm++) {
    const wrong = await ask()
    if (wrong.length) calm = 0
    if (calm === 3 || Date.now() > end) return wrong
    await new Promise((done) => setTimeout(done, 60))
  }
}

/** Opens the page over the home page and waits until it rests. */
async function open(app: Page, watch: Watch, { route, query = {}, before = () => {}, leadsTo = route }: Visit): Promise<string[]> {
  await app.evaluate(before)
  await app.evaluate(
    async ([path, given]) => {
      const { nav } = window.lizhou
      const query = Object.entries(given).map(([name, value]) => [name, `${value}`.replace(/^(?=\/sample\/)/, location.origin)])
      if ((await nav.push(path, Object.fromEntries(query), { animation: 'none' })) === 'failed') await nav.switchTab(path)
    },
    [`/${route}`, query] as const,
  )
  return settle(async () => {
    const top = await topRoute(app)
    if (top !== leadsTo) return [`leads to ${top}. What a page needs to stay open, or where it leads rightly, stands in e2e/pages.ts`]
    return watch.waiting.size ? ['waits for an answer'] : app.evaluate(look)
  })
}

/** Leaves it by the phone's back key. An open popup takes a press, too. */
async function leave(app: Page, { route, holds }: Visit): Promise<string[]> {
  if (pageRows[route]!.tab !== undefined) await app.evaluate(() => window.lizhou.nav.switchTab('/pages/home/index'))
  for (let press = 0; press < 3 && (await topRoute(app)) !== home; press++) await app.evaluate(() => window.lizhou.nav.userBack())
  if (holds) return (await topRoute(app)) === home ? ['lets the back key through'] : []
  return settle(async () => {
    const top = await topRoute(app)
    if (top !== home) return [`can't be left: ${top} is on top`]
    const isFree = await app.evaluate(() => document.elementFromPoint(innerWidth / 2, innerHeight / 2)?.closest('.page') !== null)
    return isFree ? [] : ['leaves something over the page beneath']
  })
}

/** A test for each page, several at once: it opens without an error or a warning, shows its bar and something below it, and can be left. */
export function testEveryPage(start: () => Start): void {
  // Each app takes one page after another. What went wrong, or has a state of its own, takes its app with it.
  const free: [Page, Watch][] = []
  afterAll(() => Promise.all(free.map(([app]) => app.context().close())))

  // Not by a table, which would cut long routes: nobody could ask for such a page by its name.
  for (const page of allPages) {
    test.concurrent(page.route, async () => {
      if (!pageRows[page.route]) expect.fail(`src/${page.route}.vue has no row in src/router/pageTable.ts`)
      const state = start()
      const isOffline = state.sample?.offline
      const isAlone = Boolean(page.sample || page.before || page.holds)
      async function startAnew(): Promise<[Page, Watch]> {
        const app = await startApp({ ...state, sample: { ...state.sample, ...page.sample }, isSignedIn: true })
        return [app, new Watch(app, isOffline)]
      }
      const [app, watch] = (isAlone ? undefined : free.pop()) ?? (await startAnew())
      const wanted = isOffline && page.leadsOffline ? { ...page, leadsTo: page.leadsOffline, holds: false } : page
      const wrong = [...(await open(app, watch, wanted)), ...(await leave(app, wanted)), ...watch.errors.splice(0)]
      if (isAlone || wrong.length) await app.context().close()
      else free.push([app, watch])
      expect(wrong, wrong.join('\n')).toEqual([])
    })
  }
}
