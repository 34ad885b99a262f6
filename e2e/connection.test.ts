import { expect, test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

test('a page that opened without a connection comes whole with one tap, its pictures too', async () => {
  const page = await openApp({ isSignedIn: true })
  const setOffline = (offline: boolean) =>
    page.context().addCookies([{ name: 'sample', value: encodeURIComponent(JSON.stringify({ offline })), url: page.url() }])
  const missing = () =>
    page.evaluate(() => [...document.images].filter((it) => it.getAttribute('src') && it.complete && !it.naturalWidth).length)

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
