import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openApp, useApp, waitForMessage } from './app'

useApp()

const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().tap()
const waitForText = (page: Page, text: string) => page.getByText(text, { exact: true }).last().waitFor()

async function askForCode(page: Page, name: string) {
  await tap(page, name)
  await page.frameLocator('iframe[title=智能验证]').getByRole('button', { name: '通过验证' }).tap()
  await page.getByRole('button', { name: /^\d+S$/ }).waitFor()
}

test('changes the mobile number, then deletes the account even though the response gets lost', async () => {
  const page = await openApp({ isSignedIn: true, sample: { lostAnswers: ['/api/user/delAccount'] } })
  const open = (path: string) => page.evaluate((url) => window.lizhou.nav.open(url), path)
  const route = () => page.evaluate(() => window.lizhou.nav.topRoute())
  await open('pages/my/set/safe')

  await open('pages/my/set/edit-mobile')
  await page.getByLabel('验证码').fill('12345')
  await tap(page, '下一步')
  await waitForMessage(page, '请输入6位数验证码')
  await askForCode(page, '获取验证码')
  // The SMS shows the code with a space.
  await page.getByLabel('验证码').fill('123 456')
  await tap(page, '下一步')
  await page.getByPlaceholder('请输入', { exact: true }).fill('13900001111')
  await askForCode(page, '获取')
  await page.getByPlaceholder('请输入验证码').fill('654321')
  await tap(page, '确认修改')
  await expect.poll(route).toBe('pages/my/set/safe')
  await waitForText(page, '139****1111')

  await page.getByText('注销账号').tap()
  await page.getByText('我已阅读并同意').tap()
  await tap(page, '继续注销')
  await waitForText(page, '温馨提示')
  await tap(page, '继续注销')
  await tap(page, '下一步')
  const sentence = page.getByPlaceholder('请按照上面提示输入')
  await sentence.fill('我已知晓注销后果并确定注销栗舟账号。')
  await tap(page, '下一步')
  await waitForMessage(page, '请按照上面提示输入')
  await sentence.fill('我已知晓注销后果并确定注销栗舟账号')
  await tap(page, '下一步')
  await askForCode(page, '获取验证码')
  await page.getByLabel('验证码').fill('123456')
  await tap(page, '确定注销')
  await waitForText(page, '我不注销了')
  await tap(page, '确定注销')
  await expect
    .poll(() => page.evaluate(() => window.lizhou.nav.pages().map((open) => open.route)))
    .toEqual(['pages/login/index'])
  expect(await page.evaluate(() => localStorage.getItem('userData'))).not.toContain('13900001111')
})
