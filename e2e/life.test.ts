import { expect, test } from 'vitest'
import { openApp, useApp } from './app'

useApp()

test('the tabs right above a list of the life page can be tapped', async () => {
  const page = await openApp({ isSignedIn: true, standIns: { permissions: { '*': 'granted' } } })
  await page.evaluate(() => window.lizhou.nav.switchTab('/pages/life/index'))
  const tab = page.getByRole('tab', { name: '实时热销' })
  await tab.tap()
  await expect.poll(() => tab.getAttribute('aria-selected')).toBe('true')
})
