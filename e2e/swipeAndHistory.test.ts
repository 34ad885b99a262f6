import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

const routes = (page: Page) => page.evaluate(() => window.lizhou.nav.pages().map(({ route }) => route))
const push = (page: Page, path: '/pages/standard/index' | '/pages/login/index') =>
  page.evaluate((wanted) => window.lizhou.nav.push(wanted, {}, { animation: 'none' }), path)

/** Swipes from the left edge over most of the screen. `meanwhile` runs when the page has moved a little. */
async function swipe(page: Page, meanwhile?: () => Promise<unknown>): Promise<void> {
  const session = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', { x: 5, y: 400 })
  for (let x = 5; x < 300; x += 20) {
    await touch('touchMove', { x, y: 401 })
    if (x === 85) await meanwhile?.()
  }
  await touch('touchEnd')
  // If the app wrongly went back twice, the second time would be within this delay.
  await page.waitForTimeout(600)
}

test('a swipe from the edge closes one page, or none if the page has disabled it', async () => {
  const page = await openApp()
  await push(page, '/pages/standard/index')
  await push(page, '/pages/standard/index')
  await swipe(page)
  expect(await routes(page)).toEqual(['pages/home/index', 'pages/standard/index'])
  await push(page, '/pages/login/index')
  await swipe(page)
  expect(await routes(page)).toHaveLength(3)
})

test('a swipe continues when the element under the finger is removed, such as a skeleton', async () => {
  const page = await openApp()
  await push(page, '/pages/standard/index')
  await page.evaluate(() => addEventListener('touchstart', ({ target }) => Object.assign(window, { target }), true))
  await swipe(page, () => page.evaluate('target.remove()'))
  expect(await routes(page)).toEqual(['pages/home/index'])
})

test('on an iPhone, a swipe goes back within a web page first, then closes only the page that contains it', async () => {
  const page = await openApp({ standIns: { system: 'ios' } })
  const venue = new URL('/sample/venue', page.url()).href
  const url = new URL(`/sample/other-app?url=${encodeURIComponent(`shop://x "${venue}"`)}`, page.url()).href
  await push(page, '/pages/standard/index')
  for (const host of ['index', 'native'] as const) {
    await page.evaluate(
      ([name, address]) => window.lizhou.nav.push(`/pages/webview/${name}`, { url: address }, { animation: 'none' }),
      [host, url] as const,
    )
    const webPage = page.frameLocator('iframe')
    await webPage.getByRole('link').tap()
    await webPage.getByRole('heading', { name: '活动会场' }).waitFor()
    if (host === 'index') {
      await swipe(page)
      await webPage.getByRole('link').waitFor()
    }
    await swipe(page)
    expect(await routes(page)).toEqual(['pages/home/index', 'pages/standard/index'])
  }
})

test('two quick taps on the back arrow close only one page', async () => {
  const page = await openApp()
  for (let count = 0; count < 2; count++) await push(page, '/pages/standard/index')
  const arrow = (await page.locator('.page:not([inert])').last().getByRole('button', { name: '返回' }).boundingBox())!
  const tap = () => page.touchscreen.tap(arrow.x + arrow.width / 2, arrow.y + arrow.height / 2)
  await Promise.all([tap(), tap()])
  // If the app wrongly went back twice, the second time would be within this delay.
  await page.waitForTimeout(600)
  expect(await routes(page)).toHaveLength(2)
})

test('the browser can go forward again, and its back button closes an open dialog before the page', async () => {
  const page = await openApp()
  await push(page, '/pages/standard/index')
  await page.goBack()
  await expect.poll(() => routes(page)).toHaveLength(1)
  await page.goForward()
  await expect.poll(() => routes(page)).toHaveLength(2)

  await page.getByRole('button', { name: '打开模态框' }).tap()
  const dialog = page.getByRole('dialog')
  await dialog.waitFor()
  await page.goBack()
  await dialog.waitFor({ state: 'hidden' })
  expect(await routes(page)).toHaveLength(2)
  await page.goBack()
  await expect.poll(() => routes(page)).toHaveLength(1)
})

test("after signing out, the browser can't go forward to the user's pages", async () => {
  const page = await openApp({ isSignedIn: true })
  await page.evaluate(() => window.lizhou.nav.push('/pages/my/set/index'))
  await page.getByRole('button', { name: '退出登录' }).tap()
  await expect.poll(() => page.evaluate(() => history.state.depth)).toBe(1)
  await page.evaluate(() => window.lizhou.signIn())
  await page.goForward()
  await page.evaluate(() => window.lizhou.nav.settled())
  expect(await routes(page)).toEqual(['pages/home/index'])
})
