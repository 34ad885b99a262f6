import { expect, test } from 'vitest'
import { atRest, openApp, useApp } from './app'
import { goodsToShare } from './pages'
import { simulatePhone } from './simulatedShell'

useApp()

test('on an iPhone, a user signs in, copies a goods link, saves its pictures and shares them', async () => {
  const page = await openApp({ prepare: simulatePhone('ios') })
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

test.each([
  ['ios', []],
  ['android', ['camera', 'location']],
] as const)(
  'on %s, a user takes a picture and finds their location; the system asks for the permissions %j',
  async (system, asked) => {
    const page = await openApp({ prepare: simulatePhone(system) })
    const explained = async () => {
      if (system === 'android') await page.getByRole('button', { name: '去授权' }).tap()
    }
    await page.evaluate(() => window.lizhou.signIn())
    await page.evaluate(() => window.lizhou.nav.push('/pages/my/set/index'))
    const avatar = page.getByRole('button', { name: '修改头像' })
    for (const source of ['从相册选择', '拍照']) {
      await avatar.tap()
      await page.getByRole('button', { name: source }).tap()
      if (source === '拍照') await explained()
      await page.getByRole('button', { name: '确定', disabled: false }).waitFor()
      await page.evaluate(() => window.lizhou.nav.back())
    }

    await page.evaluate(() => window.lizhou.nav.push('/pages/life/select-city'))
    await page.getByRole('button', { name: '重新定位' }).tap()
    await explained()
    await page.locator('.current').getByRole('button', { name: '广州市' }).waitFor()
    expect(await page.evaluate(() => window.phone.asked)).toEqual(asked)
  },
)

test('on an iPhone, taps still work after an icon was picked up and put back', async () => {
  const beIphone = () =>
    Object.defineProperty(navigator, 'userAgent', {
      value: 'Mozilla/5.0 (iPhone; CPU iPhone OS 16_0 like Mac OS X) Safari',
    })
  const page = await openApp({ prepare: (context) => context.addInitScript(beIphone) })
  await page.evaluate(() => window.lizhou.nav.push('/pages/home/icons-edit'))
  const favourite = (name: string) => page.getByRole('button', { name: `移除${name}` })
  await page.getByRole('button', { name: '添加京东' }).tap()
  await atRest(page)

  const { x, y } = (await favourite('京东').boundingBox())!
  const phone = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...by: number[]) =>
    phone.send('Input.dispatchTouchEvent', { type, touchPoints: by.map((px) => ({ x: x - 10 + px, y: y + 60 + px })) })
  await touch('touchStart', 0)
  // An icon can only be picked up after the finger has rested on it.
  await page.waitForTimeout(300)
  for (const px of [5, 12, 5, 0]) await touch('touchMove', px)
  await touch('touchEnd')

  await page.getByRole('button', { name: '添加抖音' }).tap()
  await favourite('抖音').waitFor()
})
