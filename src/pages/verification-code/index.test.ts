import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import * as captcha from '@/common/login/captcha'
import { Page } from '@/router/page'
import { PAGE } from '@/router/pageHooks'
import VerificationCode from './index.vue'

it('accepts a message only from its own iframe and origin, and only once', async () => {
  const handOver = vi.spyOn(captcha, 'handOverTicket').mockReturnValue()
  const close = vi.fn(async () => 'done' as const)
  const page = new Page('captcha', 'pages/verification-code/index', { from: 'mobile' }, close)
  const screen = mount(VerificationCode, { global: { provide: { [PAGE as symbol]: page } } })
  // Iframes have no window in unit tests.
  const own = {}
  Object.defineProperty(screen.get('iframe').element, 'contentWindow', { value: own })
  const mayLeave = () => [...page.leaveChecks].every((check) => check())
  const sendMessage = async (source: unknown, origin: string, data: unknown) => {
    window.dispatchEvent(Object.assign(new Event('message'), { source, origin, data }))
    await flushPromises()
  }

  await sendMessage(window, location.origin, { ticket: 'forged' })
  await sendMessage(null, location.origin, { ticket: 'forged' })
  await sendMessage(own, 'https://evil.example', { action: 'close' })
  expect([handOver.mock.calls, close.mock.calls, mayLeave()]).toEqual([[], [], false])

  await sendMessage(own, location.origin, { ticket: 'passed' })
  await sendMessage(own, location.origin, { ticket: 'again' })
  expect([handOver.mock.calls, close.mock.calls.length, mayLeave()]).toEqual([[['mobile', 'passed']], 1, true])
})
