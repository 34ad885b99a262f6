import { afterEach, expect, it, vi } from 'vitest'
import { agreeToPrivacy, isPrivacyAgreed, privacyWaiters, requirePrivacyConsent } from '@/base/privacy'
import { openPage } from '../../../test/openPage'

vi.mock('./component/home-content.vue', () => ({ default: { template: '<p>首页的内容</p>' } }))

afterEach(agreeToPrivacy)

it('shows nothing of the home page until the user agrees to the privacy policy', async () => {
  requirePrivacyConsent()
  const waiter = vi.fn()
  privacyWaiters.push(waiter)
  const screen = await openPage('/pages/home/index')
  const button = (text: string) => screen.findAll('button').find((each) => each.text() === text)!
  await vi.waitFor(() => expect(screen.text()).toContain('欢迎使用栗舟'))
  // In a browser the app can't close itself.
  await button('不同意并退出').trigger('click')
  expect([screen.text().includes('首页的内容'), isPrivacyAgreed()]).toEqual([false, false])

  await button('同意并继续').trigger('click')
  await vi.waitFor(() => expect(screen.text()).toContain('首页的内容'))
  expect(waiter.mock.calls).toEqual([[true]])
})
