import { type Browser, type BrowserContext, type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, inject } from 'vitest'
import type { SampleState } from '../gateway/state'
import { findChromium } from '../scripts/chromium.mjs'
import type { StandIns } from '../src/platform/standIns'

let browser: Browser
/** What the phone has stored after a login. */
let login: Promise<BrowserContextOptions['storageState']> | undefined
const opened: Page[] = []

/** Starts a browser for the tests of a file. */
export function useApp(): void {
  beforeAll(async () => {
    const executablePath = findChromium()
    if (!executablePath) throw new Error('The whole-app tests need Chromium or Chrome: on PATH, or its path in CHROMIUM')
    // In ms, before each step: finds the tests that pass only while the app is slower than they are.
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
  // A browser without a window asks nobody whether a page may copy.
  permissions: ['clipboard-read', 'clipboard-write'],
}

export interface Start {
  /** A state of the sample gateway. */
  sample?: Partial<SampleState>
  /** What the phone answers. */
  standIns?: Partial<StandIns>
  /** Since an earlier start, when the gateway and the phone answered as usual. */
  isSignedIn?: boolean
  /** As after the installation. */
  isFirstStart?: boolean
  /** Readies the browser before the app starts in it. */
  prepare?(context: BrowserContext): Promise<unknown>
}

/** `login`: what an earlier start has stored. */
async function newPage(start: Start, login?: BrowserContextOptions['storageState']): Promise<Page> {
  const { origin } = new URL(inject('appAddress'))
  const laterStart = { cookies: [], origins: [{ origin, localStorage: [{ name: 'isFirst', value: '2' }] }] }
  const context = await browser.newContext({ ...phone, storageState: login ?? (start.isFirstStart ? undefined : laterStart) })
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
  // Else the home page recommends something, some time after the start.
  const user = { personalizeGoodsRecommend: 0 }
  const query = new URLSearchParams({ sample: JSON.stringify({ user, ...sample }) })
  if (standIns) query.set('standIns', JSON.stringify(standIns))
  await page.goto(`${inject('appAddress')}?${query}`, { waitUntil: 'commit' })
  await page.getByRole('navigation', { includeHidden: true }).waitFor({ state: 'attached' })
  await page.waitForFunction(() => 'lizhou' in window)
}

/** Waits for a message that the app shows for a moment only. It may have gone by now. */
export const isTold = (page: Page, text: string): Promise<void> =>
  page.getByText(text, { exact: true }).last().waitFor({ state: 'attached' })

/**
 * Waits until no page and no popup slides any more. Playwright's own taps wait for that, but not those in a web page inside the app:
 * the app still takes no taps then, and they get lost. Nor does a test that looks for things by their place, or scrolls by itself.
 */
export async function atRest(page: Page): Promise<void> {
  await page.waitForFunction(() => {
    const popups = [...document.querySelectorAll('.van-popup')]
    const isAboutToMove = document.querySelector('.page-moving, .van-popup[class*="-enter-from"]') !== null
    return !isAboutToMove && popups.every((popup) => popup.getAnimations().length === 0)
  })
}

/** The app as a phone shows it, started anew. It closes with the browser. */
export async function startApp(start: Start = {}): Promise<Page> {
  if (start.isSignedIn)
    login ??= signIn(start).catch((error) => {
      login = undefined
      throw error
    })
  const page = await newPage(start, start.isSignedIn ? await login : undefined)
  await load(page, start)
  return page
}

/** The same for one test: it closes at its end. */
export async function openApp(start?: Start): Promise<Page> {
  const page = await startApp(start)
  opened.push(page)
  return page
}
