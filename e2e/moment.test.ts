import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

const shown = (page: Page) => page.locator('.tab-pages > .van-swipe__track > :not([inert])')
const openTab = async (page: Page, name: string) => {
  await page.getByRole('tab', { name }).tap()
  await shown(page).getByRole('article').first().waitFor()
}

test('each category keeps its scroll position, even while its list is removed from the page', async () => {
  const page = await openApp()
  await page.evaluate(() => window.lizhou.nav.switchTab('/pages/moment/index'))
  await openTab(page, '平台好物')
  const topOf = (text: string) =>
    shown(page)
      .getByText(text)
      .first()
      .evaluate((element) => element.getBoundingClientRect().top)
  for (let step = 0; step < 6; step++) {
    await shown(page).evaluate((list) => list.querySelector('.scroll-area > div')!.scrollBy(0, 500))
    await page.waitForTimeout(200)
  }
  const title = await shown(page).evaluate(
    (list) =>
      [...list.querySelectorAll('.rich-text')]
        .find((text) => text.getBoundingClientRect().top > 200)!
        .textContent!.split('\n')[0]!,
  )
  const before = await topOf(title)
  await openTab(page, '爆款素材')
  expect(await page.getByText(title).count()).toBe(0)
  await openTab(page, '平台好物')
  // The list may round the heights of its rows.
  await expect.poll(async () => Math.abs((await topOf(title)) - before)).toBeLessThan(3)
})
