// Saves a screenshot of a page as a phone shows it, below a status bar of 47 px:
//   npm run look -- "pages/goods/detail?id=1"
// Options: --signed-in, --out FILE, --full (the whole page's length), --tap "text" (repeatable), --wait MS,
// --text 130 (the size of texts in per cent, like the phone's own setting),
// --sample '{"…"}' (the state of the sample gateway), --stand-ins '{"…"}' (what the phone's functions return).
import { mkdirSync } from 'node:fs'
import { parseArgs } from 'node:util'
import { chromium } from 'playwright-core'
import { createServer } from 'vite'
import { getChromium } from './chromium.mjs'

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    'signed-in': { type: 'boolean' },
    full: { type: 'boolean' },
    out: { type: 'string' },
    tap: { type: 'string', multiple: true, default: [] },
    wait: { type: 'string', default: '1500' },
    text: { type: 'string' },
    sample: { type: 'string' },
    'stand-ins': { type: 'string' },
  },
})
const [path = 'pages/home/index'] = positionals
const out = values.out ?? `.look/${path.replace(/[^\w-]+/g, '_')}.png`
mkdirSync('.look', { recursive: true })

/** Runs in the browser. */
function isLoaded() {
  const layer = [...document.querySelectorAll('.page:not([inert])')].at(-1)
  const loaders = [...layer.querySelectorAll('.van-loading, .w-loading, .skeleton, .skeleton-list, .van-skeleton')]
  return !loaders.some((element) => {
    const { top, bottom, width } = element.getBoundingClientRect()
    return width > 0 && bottom > 0 && top < innerHeight && !element.closest('button')
  })
}

const server = await createServer({ server: { port: 0, host: '127.0.0.1', hmr: false }, logLevel: 'error' })
await server.listen()
const browser = await chromium.launch({ executablePath: getChromium() })
try {
  const page = await browser.newPage({
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    permissions: ['clipboard-write'],
  })
  const phone = await page.context().newCDPSession(page)
  await phone.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 47, bottom: 34 } })
  // Behaves like a later start, because the very first one begins with some pictures.
  await page.addInitScript(() => {
    if (localStorage.getItem('isFirst') === null) localStorage.setItem('isFirst', '2')
  })
  page.on('console', (message) => {
    if (message.type() === 'error') console.error('console:', message.text())
  })
  page.on('pageerror', (error) => console.error('error:', error.message))
  const query = new URLSearchParams()
  if (values.sample) query.set('sample', values.sample)
  if (values['stand-ins']) query.set('standIns', values['stand-ins'])
  await page.goto(`${server.resolvedUrls.local[0]}?${query}`)
  await page.waitForFunction(() => 'lizhou' in window)
  if (values.text)
    await page.addStyleTag({ content: `body { -webkit-text-size-adjust: ${Number(values.text)}% !important }` })
  if (values['signed-in']) await page.evaluate(() => window.lizhou.signIn())
  await page.evaluate((url) => window.lizhou.nav.open(url), path)
  await page.waitForTimeout(Number(values.wait))
  // A busy machine takes longer. If the page never finishes loading, the screenshot shows it as it is.
  await page.waitForFunction(isLoaded, undefined, { timeout: 20_000 }).catch(() => {})
  const route = await page.evaluate(() => window.lizhou.nav.topRoute())
  if (route === 'pages/login/index' && !path.includes(route))
    console.log('This page requires a login. Add --signed-in to see it.')
  for (const text of values.tap) {
    await page.getByText(text, { exact: true }).last().tap()
    await page.waitForTimeout(800)
  }
  if (values.full) {
    const heights = await page.evaluate(() =>
      Array.from(document.querySelectorAll('.page-scroller'), ({ scrollHeight }) => scrollHeight),
    )
    await page.setViewportSize({ width: 390, height: Math.min(Math.max(844, ...heights), 8000) })
    await page.waitForTimeout(800)
  }
  await page.screenshot({ path: out })
  console.log(out)
} finally {
  await browser.close()
  await server.close()
}
process.exit()
