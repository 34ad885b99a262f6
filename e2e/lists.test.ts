import type { CDPSession, Page } from 'playwright-core'
import { afterEach, beforeAll, expect, test } from 'vitest'
import { atRest, startApp, useApp } from './app'

useApp()

const statusBar = 47
let page: Page
let session: CDPSession
/** The platforms whose goods the lists have requested. */
let requestedPlatforms: string[] = []

// The style guide contains a sample page for each kind of list.
beforeAll(async () => {
  page = await startApp({
    isSignedIn: true,
    // Behaves like the browser engine of iPhones, which doesn't keep the scroll position when something above it grows.
    prepare: (context) => context.addInitScript(() => Object.assign(CSS, { supports: () => false })),
  })
  session = await page.context().newCDPSession(page)
  await session.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: statusBar } })
  await page.evaluate(() => window.lizhou.nav.push('/pages/standard/index', {}, { animation: 'none' }))
  page.on(
    'request',
    (request) => request.url().includes('Waterfall') && requestedPlatforms.push(request.url().split('/').at(-2)!),
  )
})
// The back button closes the sample.
afterEach(async () => {
  await page.evaluate(() => window.lizhou.nav.userBack())
})

const rows = () => page.locator('.scroll-area .goods-row')
const tab = (name: string) => page.locator('.scroll-area').getByRole('tab', { name, exact: true })
const topOf = (selector: string) =>
  page.locator(`.scroll-area ${selector}`).evaluate((element) => Math.round(element.getBoundingClientRect().top))

async function openSample(name: string) {
  requestedPlatforms = []
  await page.getByRole('button', { name, exact: true }).tap()
  await rows().first().waitFor()
  await atRest(page)
}

/** Returns the scroll position of the visible list, and first scrolls to `to` if it is given. */
const scrolled = (to?: number) =>
  page.evaluate((wanted) => {
    const lists = [...document.querySelectorAll('.scroll-area .scroll-list')]
    const scroller = lists
      .find((list) => Math.abs(list.getBoundingClientRect().left) < 5)
      ?.closest('.scroll-area > div')
    if (wanted !== undefined) scroller!.scrollTop = wanted
    return scroller?.scrollTop
  }, to)

async function swipe(from: number, to: number, halfway?: () => Promise<void>) {
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', { x: from, y: 500 })
  for (let step = 1; step <= 10; step++) {
    await touch('touchMove', { x: from + ((to - from) * step) / 10, y: 501 })
    if (step === 5) await halfway?.()
  }
  await touch('touchEnd')
}

test('full-screen tabs change with a swipe, keep their scroll positions, and load nothing before they are shown', async () => {
  await openSample('搜索结果')
  await scrolled(900)
  await swipe(330, 60)
  await expect.poll(() => tab('京东').getAttribute('aria-selected')).toBe('true')
  await expect.poll(() => scrolled()).toBe(0)
  await swipe(60, 330)
  await expect.poll(() => tab('淘宝').getAttribute('aria-selected')).toBe('true')
  await expect.poll(() => scrolled()).toBe(900)
  expect([...new Set(requestedPlatforms)]).toEqual(['taoBao', 'jd'])
})

test('a swipe that begins before the rows have loaded still changes the tab', async () => {
  let answer = () => {}
  const held = new Promise<void>((done) => {
    answer = done
  })
  await page.route('**/jd/*Waterfall*', async (route) => {
    await held
    await route.continue()
  })
  await openSample('搜索结果')
  await swipe(330, 60)
  await expect.poll(() => scrolled()).toBe(0)
  await expect.poll(() => tab('京东').getAttribute('aria-selected')).toBe('true')
  await swipe(60, 330, async () => {
    answer()
    await page.locator('.scroll-area .van-swipe-item:not([inert]) .goods-row').first().waitFor()
  })
  await expect.poll(() => tab('淘宝').getAttribute('aria-selected')).toBe('true')
})

test("two rows of tabs stick below the page's own bar, even above an empty list", async () => {
  await openSample('两行标签')
  for (const name of ['销量', '无']) {
    await tab(name).tap()
    if (name === '无') await page.getByText('还没有买过东西～').waitFor()
    await scrolled(2000)
    await expect.poll(() => topOf('.sticky-header')).toBe(statusBar + 44)
  }
  // The few contents of an empty list can't be scrolled out of view, either.
  expect(await topOf('.scroll-list-content')).toBeGreaterThan(statusBar + 44 + 80)
})

test('the next rows replace deleted ones, and the list ends above the bottom bar', async () => {
  await openSample('收藏')
  await page.getByText('管理').tap()
  const first = await rows().first().innerText()
  await rows().first().tap()
  await page.getByRole('button', { name: '删除' }).tap()
  await expect.poll(() => rows().first().innerText()).not.toBe(first)

  const end = page.locator('.scroll-area').getByText('没有更多了')
  const isThere = async () => {
    await scrolled(1e6)
    return end.isVisible()
  }
  await expect.poll(isThere, { timeout: 60_000 }).toBe(true)
  await scrolled(1e6)
  const { y, height } = (await end.boundingBox())!
  expect(y + height).toBeLessThanOrEqual(await topOf('.bottom-bar'))
})

test('an element keeps showing the same row while rows above it are removed', async () => {
  await openSample('搜索结果')
  await scrolled(700)
  const row = rows()
    .filter({ has: page.locator('h3') })
    .nth(8)
  // The list is still removing rows at the top, so the title has to be read from this very element.
  const element = await row.elementHandle()
  const title = await element!.evaluate((shownRow) => shownRow.querySelector('h3')!.textContent)
  for (let top = 750; top <= 1100; top += 50) await scrolled(top)
  await atRest(page)
  expect(await element!.evaluate((shownRow) => shownRow.isConnected && shownRow.querySelector('h3')!.textContent)).toBe(
    title,
  )
})

test('a list that is read upwards starts at its end or at a given row, and rows that load above do not move it', async () => {
  await openSample('向上阅读')
  const last = rows().last()
  await expect.poll(async () => (await last.boundingBox())!.y).toBeLessThan(844)
  /** The row in the middle of the screen. There is none for a few frames after the jump. */
  const middle = () =>
    page.evaluate(() => {
      const row = document.elementFromPoint(195, 422)!.closest('.goods-row')!
      return {
        text: row.textContent,
        top: Math.round(row.getBoundingClientRect().top),
        count: row.closest('.scroll-area > div')!.scrollHeight,
      }
    })
  const end = await middle()
  await page.getByText('第十条').tap()
  await expect.poll(async () => (await middle()).text).not.toBe(end.text)
  const before = await middle()
  // The next page loads as soon as the user scrolls.
  await page.mouse.wheel(0, -1)
  await expect.poll(async () => (await middle()).count).toBeGreaterThan(before.count)
  const after = await middle()
  expect(after.text).toBe(before.text)
  expect(Math.abs(after.top - before.top)).toBeLessThan(4)
})

test('a list in a sheet loads no more than it shows', async () => {
  await openSample('弹层选择')
  await expect.poll(() => rows().count()).toBeGreaterThan(3)
  await page.waitForTimeout(1000)
  expect(requestedPlatforms.length).toBeLessThanOrEqual(2)
})

test('a banner that loads late does not move the rows while the user reads them, nor scroll the page near its top', async () => {
  await openSample('频道')
  /** How far the rows move when something above them grows by 300 px. */
  const moved = (from: number) =>
    page.evaluate(async (wanted) => {
      const scroller = document.querySelector<HTMLElement>('.scroll-area > div')!
      const list = scroller.querySelector('.scroll-list-content')!
      const banner = document.createElement('div')
      banner.style.height = '300px'
      scroller.style.overflowAnchor = 'none'
      scroller.scrollTop = wanted
      const before = list.getBoundingClientRect().top
      scroller.querySelector('.scroll-list-header')!.prepend(banner)
      await new Promise((done) => setTimeout(done, 300))
      const after = list.getBoundingClientRect().top
      banner.remove()
      await new Promise((done) => setTimeout(done, 300))
      return Math.round(after - before)
    }, from)
  expect(await moved(600)).toBe(0)
  expect(await moved(20)).toBe(300)
})
