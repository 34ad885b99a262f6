import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, inject } from 'vitest'
import type { SampleState } from '../gateway/state'
import { findChromium } from '../scripts/chromium.mjs'
import type { StandIns } from '../src/platform/standIns'

let browser: Browser
const opened: Page[] = []

/** Starts a browser for the tests of a file. */
export function useApp(): void {
  beforeAll(async () => {
    const executablePath = findChromium()
    if (!executablePath) throw new Error('The whole-app tests need Chromium or Chrome: on PATH, or its path in CHROMIUM')
    browser = await chromium.launch({ executablePath })
  })
  afterEach(async () => {
    for (const page of opened.splice(0)) await page.context().close()
  })
  afterAll(async () => {
    await browser?.close()
  })
}

const phone: BrowserContextOptions = { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true, locale: 'zh-CN' }

interface Start {
  /** A state of the sample gateway. */
  sample?: Partial<SampleState>
  /** What the phone answers. */
  standIns?: Partial<StandIns>
  /** The very first start begins with some pictures; the usual one doesn't. */
  isFirstStart?: boolean
}

/** The app as a phone shows it, started anew. */
export async function openApp({ sample, standIns, isFirstStart }: Start = {}): Promise<Page> {
  const context = await browser.newContext(phone)
  if (!isFirstStart) await context.addInitScript(() => localStorage.getItem('isFirst') ?? localStorage.setItem('isFirst', '2'))
  const page = await context.newPage()
  opened.push(page)
  const query = new URLSearchParams()
  if (sample) query.set('sample', JSON.stringify(sample))
  if (standIns) query.set('standIns', JSON.stringify(standIns))
  await page.goto(`${inject('appAddress')}?${query}`)
  await page.getByRole('navigation').waitFor({ state: isFirstStart ? 'attached' : 'visible' })
  return page
}
