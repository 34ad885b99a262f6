import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, useApp, waitForMessage } from './app'

useApp()

/** Signs in, then opens the detail page of the first goods on the home page. */
async function openFirstGoods(page: Page): Promise<void> {
  await page.evaluate(() => window.lizhou.signIn())
  // After the reload, the home page shows the user's own goods instead of the general ones.
  await page.reload()
  const card = page.getByRole('article').first()
  const title = await card.getByRole('heading').innerText()
  await card.tap()
  await page.getByRole('region', { name: '商品详情' }).getByText(title.trim()).first().waitFor()
}

async function buy(page: Page): Promise<URL> {
  const opened = page.context().waitForEvent('page', { timeout: 10_000 })
  await page.getByRole('button', { name: '自购省' }).tap()
  await page.getByText('正在跳转').waitFor({ state: 'attached' })
  return new URL((await opened).url())
}

test('an authorised user buys goods from the home page in the app of their platform', async () => {
  const page = await openApp()
  await openFirstGoods(page)
  expect((await buy(page)).searchParams.get('url')).toMatch(/^(tbopen|taobao|https?):/)
})

test('a user who has not authorised the platform does so first, and then buys', async () => {
  const page = await openApp({ sample: { refusedPlatforms: ['TAOBAO'] } })
  await openFirstGoods(page)
  await page.getByRole('button', { name: '自购省' }).tap()
  await page.getByRole('button', { name: '去授权' }).tap()
  await waitForMessage(page, '授权成功')
  await page.getByText('授权成功').waitFor({ state: 'hidden' })
  expect((await buy(page)).searchParams.get('url')).toMatch(/^(tbopen|taobao|https?):/)
})
