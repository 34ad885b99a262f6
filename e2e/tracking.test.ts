import { expect, test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

test('reports when a user taps or closes a floating icon', async () => {
  const parameters = { 'app.buried.point.data.config': { enabled: true, flushThreshold: 1 } }
  const app = await openApp({ sample: { parameters }, standIns: { tracking: true } })
  const icon = app.getByRole('button', { name: '领红包' })
  await icon.tap()
  await app.waitForFunction(() => window.lizhou.nav.topRoute() === 'pages/platform/tb-qdhb')
  await app.goBack()
  await app.locator('.float-icon').getByRole('button', { name: '关闭' }).tap()
  await icon.waitFor({ state: 'detached' })

  const reports = await app.context().newPage()
  await reports.goto(new URL('/sample/reports', app.url()).href)
  for (const text of ['app_launch', '悬浮图标:领红包-点击', '悬浮图标:领红包-关闭'])
    await reports.getByText(text).first().waitFor()
  expect(await reports.getByText('悬浮图标:领红包-点击').count()).toBe(1)
})
