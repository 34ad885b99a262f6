import { expect, test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

test('signs in by SMS code with a captcha, skips the inviter, and returns to the protected page', async () => {
  const page = await openApp({ sample: { showBindInviteCode: true } })
  const route = () => page.evaluate(() => window.lizhou.nav.topRoute())
  await page.evaluate(() => window.lizhou.nav.push('/pages/my/goods/index'))
  await page.getByPlaceholder('请输入手机号').fill('13800138000')
  await page.getByRole('button', { name: '发送验证码' }).tap()
  const captcha = page.frameLocator('iframe[title=智能验证]')
  await captcha.getByRole('button', { name: '验证失败' }).tap()
  await captcha.getByText('验证未通过').waitFor()
  await page.goBack()
  expect(await route()).toBe('pages/verification-code/index')
  await captcha.getByRole('button', { name: '通过验证' }).tap()
  await page.getByRole('button', { name: /^\d+S$/ }).waitFor()

  await page.getByPlaceholder('请输入验证码').fill('123456')
  await page.getByRole('button', { name: '登录', exact: true }).tap()
  await page.getByRole('button', { name: '同意' }).tap()
  await page.getByRole('button', { name: '跳过', exact: true }).tap()
  await page.getByRole('button', { name: '仍要跳过' }).tap()
  await expect.poll(route).toBe('pages/my/goods/index')
  await page.goBack()
  await expect.poll(route).toBe('pages/home/index')
})
