import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core'
import { createServer, type ViteDevServer } from 'vite'
import { afterAll, afterEach, beforeAll } from 'vitest'
import type { SampleState } from '../gateway/state'
import { findChromium } from '../scripts/chromium.mjs'
import type { StandIns } from '../src/platform/standIns'

let server: ViteDevServer
let browser: Browser
const opened: Page[] = []

/** Starts the app with its sample gateway, and a browser, for the tests of a file. */
export function useApp(): void {
  beforeAll(async () => {
    const executablePath = findChromium()
    if (!executablePath) throw new Error('The whole-app tests need Chromium or Chrome: on PATH, or its path in CHROMIUM')
    server = await createServer({ server: { port: 0, host: '127.0.0.1', hmr: false }, logLevel: 'error' })
    await server.listen()
    browser = await chromium.launch({ executablePath })
  })
  afterEach(async () => {
    for (const page of opened.splice(0)) await page.context().close()
  })
  afterAll(async () => {
    await browser?.close()
    await server?.close()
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
  await page.goto(`${server.resolvedUrls!.local[0]}?${query}`)
  await page.getByRole('navigation').waitFor({ state: isFirstStart ? 'attached' : 'visible' })
  return page
}
