import { expect, test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

test('searches from the home page, and keeps the chosen platform when the user returns to the results', async () => {
  const page = await openApp()
  const shown = page.locator('.page:not([inert])').last()
  await page.getByText('输入商品标题搜索隐藏优惠券').tap()
  const box = shown.getByRole('searchbox')
  await expect.poll(() => box.evaluate((element) => element === document.activeElement)).toBe(true)
  await page.keyboard.type('装')
  await page.keyboard.press('Enter')
  await shown.getByRole('article').first().waitFor()

  await shown.getByRole('tab', { name: '抖音' }).tap()
  await shown.locator('.van-swipe-item:not([inert])').getByRole('article').first().waitFor()
  expect(await box.inputValue()).toBe('装')
  await shown.locator('.van-swipe-item:not([inert])').getByRole('article').first().tap()
  await expect.poll(() => page.evaluate(() => window.lizhou.nav.topRoute())).toBe('pages/goods/detail')
  await page.evaluate(() => window.lizhou.nav.userBack())
  await expect.poll(() => shown.getByRole('tab', { name: '抖音' }).getAttribute('aria-selected')).toBe('true')
})
