import { test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

test("shows the operators' popups one after the other, and opens what they link to", async () => {
  const app = await openApp({ isSignedIn: true, sample: { popups: true } })
  await app.getByRole('dialog', { name: '签到红包' }).getByRole('button', { name: '关闭' }).tap()
  await app.getByRole('dialog', { name: '超级红包' }).getByRole('button', { name: '关闭' }).tap()
  await app.getByRole('button', { name: '品牌会场' }).tap()
  await app.waitForFunction(() => window.lizhou.nav.topRoute() === 'pages/home/custom-page')
  await app.goBack()
  await app.getByRole('dialog', { name: '超级补贴' }).waitFor()
})

test('recommends goods to a user who returns without having copied anything', async () => {
  const user = { personalizeGoodsRecommend: 1 }
  const app = await openApp({ isSignedIn: true, sample: { user }, standIns: { clipboard: '' } })
  const popup = app.getByRole('dialog').filter({ hasText: '猜你想买' })
  await popup.getByText('查看更多').tap()
  await app.waitForFunction(() => window.lizhou.nav.topRoute() === 'pages/platform/intention')
  await popup.waitFor({ state: 'hidden' })
})
