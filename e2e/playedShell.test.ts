import { expect, test } from 'vitest'
import { openApp, useApp } from './app'
import { goodsToShare } from './pages'
import { playIphone } from './playedShell'

useApp()

test('on an iPhone a user signs in, copies the link of goods, saves their pictures and shares them', async () => {
  const page = await openApp({ prepare: (context) => context.addInitScript(playIphone) })
  await page.getByRole('article').first().waitFor()
  const scroller = page.locator('.page:not([inert]) .page-scroller')
  await scroller.evaluate((element) => element.scrollTo(0, 600))
  await page.evaluate(() => dispatchEvent(new Event('statusTap')))
  await expect.poll(() => scroller.evaluate((element) => element.scrollTop)).toBe(0)

  await page.evaluate((query) => window.lizhou.nav.push('/pages/goods/share', query), goodsToShare)
  await page.getByPlaceholder('请输入手机号').fill('13800138000')
  await page.getByRole('button', { name: '发送验证码' }).tap()
  await page.frameLocator('iframe[title=智能验证]').getByRole('button', { name: '通过验证' }).tap()
  await page.getByPlaceholder('请输入验证码').fill('123456')
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await page.getByRole('button', { name: '同意' }).tap()

  const phone = () => page.evaluate(() => window.phone)
  await page.getByRole('button', { name: '仅复制下单地址' }).tap()
  await expect.poll(async () => (await phone()).clipboard).toMatch(/^https?:\/\//)

  await page.getByRole('img', { name: '海报' }).waitFor()
  await page.getByRole('checkbox', { name: '选择图片2' }).tap()
  await page.getByRole('button', { name: '保存图片' }).tap()
  await expect.poll(async () => (await phone()).album).toHaveLength(2)

  await page.getByRole('button', { name: '微信', exact: true }).tap()
  const picture = expect.stringMatching(/^file:.*\.(png|jpg)$/)
  await expect.poll(async () => (await phone()).shared, { timeout: 20_000 }).toEqual([{ files: [picture, picture] }])
})
