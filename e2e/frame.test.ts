import { expect, test } from 'vitest'
import { atRest, openApp, useApp } from './app'

useApp()

test('each tab shows its page, and the middle button opens the login page for signed-out users', async () => {
  // Otherwise the life tab asks for the location permission, on top of the tabs.
  const page = await openApp({ standIns: { permissions: { '*': 'granted' } } })
  for (const tab of ['本地生活', '发圈', '首页']) {
    await page.getByRole('navigation').getByRole('button', { name: tab }).tap()
    await expect.poll(() => page.locator('.page:not([inert]) [aria-current=page]').innerText()).toBe(tab)
  }
  await page.getByRole('button', { name: '红包', exact: true }).tap()
  await page.getByRole('button', { name: '登录', exact: true }).waitFor()
  await page.goBack()
  await page.getByRole('button', { name: '红包', exact: true }).waitFor()
})

test('a page that requires a login opens the login page first, and shows after the login', async () => {
  const page = await openApp()
  await page.evaluate(() => window.lizhou.nav.push('/pages/my/goods/index'))
  await page.getByRole('button', { name: '微信登录' }).tap()
  await page.getByRole('button', { name: '同意' }).tap()
  await expect.poll(() => page.evaluate(() => window.lizhou.nav.topRoute())).toBe('pages/my/goods/index')
  await page.goBack()
  await expect.poll(() => page.evaluate(() => window.lizhou.nav.topRoute())).toBe('pages/home/index')
})

test('a reload restores the current page and the pages below it', async () => {
  const page = await openApp()
  const route = () => page.evaluate(() => window.lizhou?.nav.topRoute())
  await page.evaluate(() => window.lizhou.nav.push('/pages/standard/index', { from: 'home' }))
  await page.evaluate(() => window.lizhou.nav.push('/pages/my/help/list', { id: 7 }))
  await page.reload()
  await expect.poll(route).toBe('pages/my/help/list')
  expect(await page.evaluate(() => window.lizhou.nav.pages().map(({ query }) => query))).toEqual([
    {},
    { from: 'home' },
    { id: '7' },
  ])
  await page.goBack()
  await expect.poll(route).toBe('pages/standard/index')
  await page.goBack()
  await expect.poll(route).toBe('pages/home/index')
})

test('a focused field stays visible between the bars, however little space the keyboard leaves', async () => {
  const page = await openApp({ isSignedIn: true })
  await page.setViewportSize({ width: 360, height: 380 })
  await page.evaluate(() => window.lizhou.nav.push('/pages/my/calculate-tax'))
  const fields = page.getByPlaceholder('请输入')
  await fields.first().tap()
  const isInSight = (field: Element) => {
    const { left, top, height } = field.getBoundingClientRect()
    return document.elementFromPoint(left + 9, top + height / 2) === field
  }
  // Moves from field to field, like the arrow buttons on a phone's keyboard.
  const down = await fields.all()
  for (const field of [...down, ...down.reverse()]) {
    await field.focus()
    expect(await field.evaluate(isInSight)).toBe(true)
  }
})

test('a page does not scroll while the user types into its search box', async () => {
  const page = await openApp({ isSignedIn: true })
  await page.evaluate(() => window.lizhou.nav.push('/pages/my/activity/search'))
  await page.getByText('进入活动').first().waitFor()
  // A tap would scroll the page while it is still sliding in.
  await atRest(page)
  const scroller = page.locator('.page-scroller').last()
  await scroller.evaluate((element) => element.scrollTo(0, 300))
  const scrolledTo = () => scroller.evaluate((element) => element.scrollTop)
  await page.getByPlaceholder('输入活动标题').tap()
  await page.keyboard.type('红包')
  expect(await scrolledTo()).toBe(300)
})
