import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { searchGoods } from '../gateway/data/goods'
import { openApp, useApp } from './app'

useApp()

/** Simulates a user who copies a text in another app and returns. A headless browser never hides a page by itself. */
const copyElsewhere = (page: Page, text: string) =>
  page.evaluate((clipboard) => {
    const show = (state: DocumentVisibilityState) => {
      Object.defineProperty(document, 'visibilityState', { configurable: true, value: state })
      document.dispatchEvent(new Event('visibilitychange'))
    }
    show('hidden')
    Object(globalThis).setStandIns({ clipboard })
    show('visible')
  }, text)

test('shows goods that were copied in another app, with their rebate, when the user returns', async () => {
  const [item] = searchGoods({ platform: 'JD', filter: ({ isCompare, subsidyAmount }) => !isCompare && !subsidyAmount })
  const page = await openApp({ standIns: { clipboard: '' } })
  // The very first start only welcomes the user and doesn't read the clipboard. The reload makes this a later one.
  await page.reload()
  await page.getByRole('article').first().waitFor()

  const popup = page.getByRole('dialog', { name: '剪贴板识别结果' })
  await copyElsewhere(page, `快来看 ${new URL(item!.goodsUrl, page.url())} 「${item!.title}」`)
  await popup.getByRole('heading', { name: item!.title }).waitFor()
  await popup.getByText(`${item!.cashbackAmount}元`).waitFor()
  await popup.getByRole('button', { name: '关闭' }).tap()
  await popup.waitFor({ state: 'detached' })
  expect(await page.evaluate(() => window.lizhou.nav.topRoute())).toBe('pages/home/index')
})
