import type { FrameLocator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { atRest, openApp, useApp, waitForMessage } from './app'

useApp()

async function openWebPage(page: Page): Promise<FrameLocator> {
  await page.evaluate(() => window.lizhou.nav.push('/pages/webview/index', { url: `${location.origin}/sample/bridge` }))
  await atRest(page)
  return page.frameLocator('iframe')
}

test('a web page can copy text, save a picture, open another app, request the location and open a page of the app', async () => {
  const page = await openApp({ standIns: { clipboard: '', position: { latitude: 30.5, longitude: 120.5 } } })
  const web = await openWebPage(page)
  const ask = (label: string) => web.getByRole('button', { name: label, exact: true }).tap()
  await web.getByText('"appName":"栗舟"').waitFor()

  await ask('复制')
  await waitForMessage(page, '复制成功')
  const copied = await page.evaluate(() => window.lizhou.standIns.clipboard)
  expect(copied).toBe('来自网页的文字')

  const saved = page.waitForEvent('download')
  await ask('保存画好的图片')
  expect((await saved).suggestedFilename()).toMatch(/\.png$/)
  await waitForMessage(page, '图片保存成功')

  const opened = page.context().waitForEvent('page')
  await ask('打开应用')
  expect(new URL((await opened).url()).searchParams.get('url')).toBe('taobao://sample')
  await page.bringToFront()

  await ask('定位')
  await web.getByText('"permissionModalShow":true').waitFor()
  await ask('同意定位')
  await web.getByText('"latitude":"30.500000"').waitFor()

  await ask('打开页面')
  await page.getByText('主色调').waitFor()
})
