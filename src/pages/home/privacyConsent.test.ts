import { afterEach, expect, it, vi } from 'vitest'
import { agreeToPrivacy, isPrivacyAgreed, privacyWaiters, requirePrivacyConsent } from '@/base/privacy'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'

vi.mock('./component/home-content.vue', () => ({ default: { template: '<p>首页的内容</p>' } }))

afterEach(agreeToPrivacy)

it('shows nothing of the home page until the user agrees to the privacy policy', async () => {
  requirePrivacyConsent()
  const waiter = vi.fn()
  privacyWaiters.push(waiter)
  const screen = await openPage('/pages/home/index')
  await waitForText(screen, '欢迎使用栗舟')
  // In a browser the app can't close itself.
  await tapButton(screen, '不同意并退出')
  expect([screen.text().includes('首页的内容'), isPrivacyAgreed()]).toEqual([false, false])

  await tapButton(screen, '同意并继续')
  await waitForText(screen, '首页的内容')
  expect(waiter.mock.calls).toEqual([[true]])
})
