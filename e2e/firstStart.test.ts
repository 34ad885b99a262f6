import { expect, test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

test('the first start begins with three pictures, and the home page remembers each platform’s place', async () => {
  const page = await openApp({ isFirstStart: true })
  const splash = page.getByRole('button', { name: '下一页' })
  await splash.waitFor()
  expect(await page.getByRole('navigation').isVisible()).toBe(false)
  for (let tap = 0; tap < 3; tap++) await splash.tap()
  await page.getByRole('navigation').waitFor()

  const scroller = page.locator('.page:not([inert]) .page-scroller')
  const scrolled = () => scroller.evaluate((element) => Math.round(element.scrollTop))
  await page.getByRole('article').first().waitFor()
  await scroller.evaluate((element) => element.scrollTo(0, 3000))
  await page.getByRole('tab', { name: '京东' }).tap()
  await page.getByRole('article').first().waitFor()
  expect(await scrolled()).toBeLessThan(2500)
  await page.getByRole('tab', { name: '淘宝 为你推荐' }).tap()
  await expect.poll(scrolled).toBe(3000)
})
