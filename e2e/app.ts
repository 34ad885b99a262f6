import { type Browser, type BrowserContext, type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, inject } from 'vitest'
import type { SampleState } from '../gateway/state'
import { findChromium } from '../scripts/chromium.mjs'
import type { StandIns } from '../src/platform/standIns'

let browser: Browser
/** The browser's storage after a login. Tests with a signed-in user start with it. */
let login: Promise<BrowserContextOptions['storageState']> | undefined
const opened: Page[] = []

/** Starts a browser for all tests of a file. */
export function useApp(): void {
  beforeAll(async () => {
    const executablePath = findChromium()
    if (!executablePath)
      throw new Error('The whole-app tests need Chromium or Chrome. Add it to PATH, or set CHROMIUM to its path.')
    // A delay in ms before each step. It reveals tests that only pass while the app is slower than they are.
    browser = await chromium.launch({ executablePath, slowMo: Number(process.env.SLOW_MO ?? 0) })
  })
  afterEach(async () => {
    for (const page of opened.splice(0)) await page.context().close()
  })
  afterAll(async () => {
    await browser?.close()
  })
}

const phone: BrowserContextOptions = {
  viewport: { width: 390, height: 844 },
  hasTouch: true,
  isMobile: true,
  locale: 'zh-CN',
  // A headless browser can't ask the user whether a page may access the clipboard.
  permissions: ['clipboard-read', 'clipboard-write'],
}

export interface Start {
  /** The state of the sample gateway. */
  sample?: Partial<SampleState>
  /** What the phone's functions return. */
  standIns?: Partial<StandIns>
  /** Starts with a user who signed in earlier, while the gateway and the phone responded normally. */
  isSignedIn?: boolean
  /** Starts the app as if it had just been installed. */
  isFirstStart?: boolean
  /** Prepares the browser before the app starts in it. */
  prepare?(context: BrowserContext): Promise<unknown>
}

/** `stored` is the browser's storage from an earlier start. */
async function newPage(start: Start, stored?: BrowserContextOptions['storageState']): Promise<Page> {
  const { origin } = new URL(inject('appAddress'))
  const laterStart = { cookies: [], origins: [{ origin, localStorage: [{ name: 'isFirst', value: '2' }] }] }
  const initialStorage = start.isFirstStart ? undefined : laterStart
  const context = await browser.newContext({ ...phone, storageState: stored ?? initialStorage })
  context.setDefaultTimeout(60_000)
  await start.prepare?.(context)
  return context.newPage()
}

async function signIn({ prepare }: Start): Promise<BrowserContextOptions['storageState']> {
  const page = await newPage({ prepare })
  await load(page)
  await page.evaluate(() => window.lizhou.signIn())
  const stored = await page.context().storageState()
  await page.context().close()
  return stored
}

async function load(page: Page, { sample, standIns }: Start = {}): Promise<void> {
  // Otherwise the home page recommends goods in a popup some time after the start.
  const user = { personalizeGoodsRecommend: 0 }
  const query = new URLSearchParams({ sample: JSON.stringify({ user, ...sample }) })
  if (standIns) query.set('standIns', JSON.stringify(standIns))
  await page.goto(`${inject('appAddress')}?${query}`, { waitUntil: 'commit' })
  await page.getByRole('navigation', { includeHidden: true }).waitFor({ state: 'attached' })
  await page.waitForFunction(() => 'lizhou' in window)
}

/** Waits for a message that the app shows only briefly. It may already be hidden again when this resolves. */
export const waitForMessage = (page: Page, text: string): Promise<void> =>
  page.getByText(text, { exact: true }).last().waitFor({ state: 'attached' })

/**
 * Waits until no page and no popup is moving. While they move, the app ignores taps. Playwright's own taps wait
 * for that, but not those inside an embedded web page. Tests also need this before they find elements by position
 * or scroll by themselves.
 */
export async function atRest(page: Page): Promise<void> {
  await page.waitForFunction(() => {
    const popups = [...document.querySelectorAll('.van-popup')]
    const isAboutToMove = document.querySelector('.page-moving, .van-popup[class*="-enter-from"]') !== null
    return !isAboutToMove && popups.every((popup) => popup.getAnimations().length === 0)
  })
}

/** Starts the app in a browser that resembles a phone. It stays open until the browser closes. */
export async function startApp(start: Start = {}): Promise<Page> {
  if (start.isSignedIn) {
    login ??= signIn(start).catch((error) => {
      login = undefined
      throw error
    })
  }
  const page = await newPage(start, start.isSignedIn ? await login : undefined)
  await load(page, start)
  return page
}

/** Like `startApp`, but the app closes at the end of the test. */
export async function openApp(start?: Start): Promise<Page> {
  const page = await startApp(start)
  opened.push(page)
  return page
}
