import { expect, test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

test('a double tap withdraws the money only once, and the balance updates everywhere', async () => {
  const page = await openApp({ isSignedIn: true })
  const tap = (text: string) => page.getByRole('button', { name: text, exact: true }).last().tap()
  const waitForText = (text: string) => page.getByText(text, { exact: true }).last().waitFor()
  await page.evaluate(() => window.lizhou.nav.open('pages/my/index'))
  const balance = () => page.locator('.earnings b').nth(1).textContent()
  await expect.poll(balance).toMatch(/\d/)
  const before = Number(await balance())

  await page.getByText('去提现').last().tap()
  await page.getByPlaceholder('请输入提现金额').pressSequentially('100.5')
  await expect.poll(() => page.getByPlaceholder('请输入提现金额').inputValue()).toBe('100')
  // Taps before the fees have been requested.
  await tap('立即提现')
  await waitForText('预计到手金额')
  await page.getByText('我已阅读并同意').tap()
  await page.getByRole('button', { name: '确认', exact: true }).dblclick()
  await waitForText('申请成功')
  await tap('确定')
  await waitForText('提现中')
  expect(await page.getByText('提现中', { exact: true }).count()).toBe(1)
  await page.evaluate(() => window.lizhou.nav.back(2))
  await expect.poll(async () => Number(await balance())).toBeCloseTo(before - 100)
})
