import type { BrowserContext } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

test('a single tap reloads a page that was opened offline, including its pictures', async () => {
  const page = await openApp({ isSignedIn: true })
  const setOffline = (offline: boolean) =>
    page
      .context()
      .addCookies([{ name: 'sample', value: encodeURIComponent(JSON.stringify({ offline })), url: page.url() }])
  const missing = () =>
    page.evaluate(
      () =>
        [...document.images].filter((image) => image.getAttribute('src') && image.complete && !image.naturalWidth)
          .length,
    )

  await setOffline(true)
  await page.evaluate(() => window.lizhou.nav.open('pages/my/vip/index'))
  const again = page.locator('.page:not([inert])').last().getByRole('button', { name: '重新加载' })
  await again.waitFor()
  await expect.poll(missing).toBeGreaterThan(0)
  await setOffline(false)
  await again.tap()
  await page.getByText('升级途径一').waitFor()
  await expect.poll(missing).toBe(0)
})

test('retries a picture that failed to load on a weak network', async () => {
  const page = await openApp({ isSignedIn: true })
  const pictures = '**/sample/**'
  await page.route(pictures, (route) => route.abort())
  await page.evaluate(() => window.lizhou.nav.open('pages/my/set/index'))
  const avatar = page.getByRole('button', { name: '修改头像' }).locator('img').first()
  await expect.poll(() => avatar.getAttribute('data-missing')).not.toBeNull()
  await page.unroute(pictures)
  await expect.poll(() => avatar.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(0)
})

test('starts even if its files fail to load once, and opens a page after the phone was offline', async () => {
  const lost = new Set<string>()
  const loseOnce = (context: BrowserContext) =>
    context.route(/assets.(start|icons|app)-/, (route, request) => {
      if (lost.has(request.url())) return route.continue()
      lost.add(request.url())
      return route.abort()
    })
  const page = await openApp({ prepare: loseOnce })
  await page.waitForFunction(() => document.fonts.check('1em vant-icon'))
  // The launch sends this request, so its own file has loaded by now.
  await page.waitForFunction(() =>
    performance.getEntriesByType('resource').some(({ name }) => name.includes('getAppVersion')),
  )
  expect(lost.size).toBeGreaterThan(1)

  await page.context().setOffline(true)
  await page.evaluate(() => void window.lizhou.nav.open('pages/standard/index'))
  await page.getByRole('button', { name: '重试' }).waitFor()
  await page.context().setOffline(false)
  await page.getByText('主色调').waitFor()
})

test('loads the complete home page after the phone went offline during the start', async () => {
  const requests = '**/app/api/**'
  const tunnel = async (context: BrowserContext) => {
    await context.route(requests, (route) => route.abort())
    await context.route(/assets.app-/, async (route) => {
      await context.setOffline(true)
      await route.abort()
    })
  }
  const page = await openApp({ prepare: tunnel })
  await page.getByRole('button', { name: '重新加载' }).waitFor()
  await expect.poll(() => page.evaluate(() => navigator.onLine)).toBe(false)
  await page.context().unrouteAll()
  await page.context().setOffline(false)
  await page.getByRole('article').first().waitFor()
  await page.getByRole('button', { name: '超级补贴', exact: true }).waitFor()
})

test('restarts the app when a file fails to load, but only after a release', async () => {
  const page = await openApp()
  let starts = 0
  page.on('domcontentloaded', () => starts++)
  await page.route(/assets.(standard|pc-conlink)-/, (route) => route.abort())

  await page.evaluate(() => window.lizhou.nav.open('pages/standard/index'))
  await page.getByText('加载失败').waitFor()
  expect(starts).toBe(0)
  // From now on the start page refers to other files, as after a release.
  await page.route(new URL('/', page.url()).href, (route) => route.fulfill({ body: 'assets/start-new.js' }))
  await page.evaluate(() => void window.lizhou.nav.open('pages/my/pc-conlink'))
  await expect.poll(() => starts).toBe(1)
  // The restart brought the previous build again, as if only another host had the new one. From now on the app only
  // restarts when the user asks for it.
  const again = page.locator('.page:not([inert])').getByRole('button', { name: '重试' })
  await again.waitFor()
  expect(starts).toBe(1)
  await again.tap()
  await expect.poll(() => starts).toBe(2)
})

test('after a release, the user can still save their work; the app restarts once nothing would be lost', async () => {
  const page = await openApp({ isSignedIn: true })
  await page.evaluate(() => window.lizhou.nav.open('pages/mid-page/editor?templateId=1'))
  await page.getByRole('button', { name: '分割线' }).tap()
  // Waits for the page that saves, for the picture cropper, and for one of the last files of the start. All others
  // have been requested by then.
  await page.waitForFunction(() => {
    const loaded = performance.getEntriesByType('resource').map(({ name }) => name)
    return [/assets.preview-.*js/, /picture-cropper-.*js/, /picture-preview-.*js/].every((file) =>
      loaded.some((name) => file.test(name)),
    )
  })
  let starts = 0
  page.on('domcontentloaded', () => starts++)
  await page.route(/assets/, (route) => route.fulfill({ status: 404 }))
  await page.route(new URL('/', page.url()).href, (route) => route.fulfill({ body: 'assets/start-new.js' }))

  await page.getByRole('button', { name: '预览' }).tap()
  await page.getByRole('button', { name: '保存并分享' }).waitFor()
  await page.evaluate(() => window.lizhou.nav.open('pages/standard/index'))
  await page.getByText('应用已更新，请先返回保存').waitFor()
  await page.evaluate(() => window.lizhou.nav.back())
  await page.getByRole('button', { name: '保存并分享' }).tap()
  await page.getByPlaceholder('请输入单页名称').fill('发布以后')
  await page.getByRole('button', { name: '确定' }).tap()
  await page.getByText('复制链接').waitFor()
  expect(starts).toBe(0)
  await page.evaluate(() => void window.lizhou.nav.switchTab('/pages/home/index'))
  await page.evaluate(() => void window.lizhou.nav.open('pages/my/pc-conlink'))
  await expect.poll(() => starts).toBe(1)
})

test('adds the style sheet of a page only once, even if it failed to load at first', async () => {
  const page = await openApp()
  const sheet = /assets.standard-.*css/
  let requests = 0
  await page.route(sheet, (route) => {
    requests++
    return route.abort()
  })
  await page.evaluate(() => window.lizhou.nav.open('pages/standard/index'))
  const again = page.getByRole('button', { name: '重试' })
  await again.waitFor()
  const before = requests
  await expect.poll(() => requests).toBeGreaterThan(before)
  await page.unroute(sheet)
  await again.tap()
  await page.getByText('主色调').waitFor()
  expect(await page.locator('link[href*="/standard-"]').count()).toBe(1)
})
