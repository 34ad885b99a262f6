import { expect, test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

test('shows three pictures on the first start, and the home page remembers the scroll position of each platform', async () => {
  const page = await openApp({ isFirstStart: true })
  const splash = page.getByRole('button', { name: '下一页' })
  await splash.waitFor()
  expect(await page.getByRole('navigation').isVisible()).toBe(false)
  for (let tap = 0; tap < 3; tap++) await splash.tap()
  await page.getByRole('navigation').waitFor()

  const scroller = page.locator('.page:not([inert]) .page-scroller')
  const scrolled = () => scroller.evaluate((element) => Math.round(element.scrollTop))
  await page.getByRole('article').first().waitFor()
  // This is the last element above the goods to appear. It would move them.
  await page.getByRole('button', { name: '超级补贴', exact: true }).waitFor()
  await scroller.evaluate((element) => element.scrollTo(0, 3000))
  await page.getByRole('tab', { name: '京东' }).tap()
  await page.getByRole('article').first().waitFor()
  expect(await scrolled()).toBeLessThan(2500)
  await page.getByRole('tab', { name: '淘宝 为你推荐' }).tap()
  await expect.poll(scrolled).toBe(3000)
})

test('guides new users through the home page once, then shows it as it was', async () => {
  const steps = ['#guide-home-search', '#not-there', '#guide-home-activity'].map((selector, place) => ({
    selector,
    guideMessage: `第${place}步`,
  }))
  const guide = { enable: 1, onceKey: 'guide-seen', btnImage: '/missing.png', steps }
  const page = await openApp({ sample: { guide: true, parameters: { 'app.home.guide.config': guide } } })
  const next = page.getByRole('button', { name: '下一步' })
  await page.getByText('第0步').waitFor()
  expect(await page.getByRole('navigation').isVisible()).toBe(false)
  await next.tap()
  await page.getByText('第2步').waitFor()
  const scroller = page.locator('.page:not([inert]) .page-scroller')
  expect(await scroller.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(0)

  await next.tap()
  await page.getByRole('navigation').waitFor()
  expect(await scroller.evaluate(({ scrollTop }) => scrollTop)).toBe(0)
  expect(await page.evaluate(() => localStorage.getItem('guide-seen'))).toBe('"1"')
})

test('sends neither the device id nor the clipboard before the user has agreed to the privacy policy', async () => {
  const sent: string[] = []
  const page = await openApp({
    standIns: { privacyAgreed: false, clipboard: '一段在别处复制的文字，足够长' },
    prepare: async (context) =>
      context.on('request', (request) => sent.push(`${request.headers().app_device_id} ${request.postData()}`)),
  })
  const agree = page.getByRole('button', { name: '同意并继续' })
  await agree.waitFor()
  // Long enough for the rest of the start.
  await page.waitForTimeout(3000)
  expect(sent.join()).not.toMatch(/sample-device|别处/)
  await agree.tap()
  await page.getByText('一段在别处复制的文字').waitFor()
  expect(sent.join()).toMatch('sample-device')
})
