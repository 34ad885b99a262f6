import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import * as captcha from '@/common/login/captcha'
import { Page } from '@/router/page'
import { PAGE } from '@/router/pageHooks'
import VerificationCode from './index.vue'

it('takes an answer only from its own frame and origin, and only once', async () => {
  const handOver = vi.spyOn(captcha, 'handOverTicket').mockReturnValue()
  const close = vi.fn(async () => 'done' as const)
  const page = new Page('captcha', 'pages/verification-code/index', { from: 'mobile' }, close)
  const screen = mount(VerificationCode, { global: { provide: { [PAGE as symbol]: page } } })
  // Frames have no window here.
  const own = {}
  Object.defineProperty(screen.get('iframe').element, 'contentWindow', { value: own })
  const mayLeave = () => [...page.leaveChecks].every((check) => check())
  const tell = async (source: unknown, origin: string, data: unknown) => {
    window.dispatchEvent(Object.assign(new Event('message'), { source, origin, data }))
    await flushPromises()
  }

  await tell(window, location.origin, { ticket: 'forged' })
  await tell(null, location.origin, { ticket: 'forged' })
  await tell(own, 'https://evil.example', { action: 'close' })
  expect([handOver.mock.calls, close.mock.calls, mayLeave()]).toEqual([[], [], false])

  await tell(own, location.origin, { ticket: 'passed' })
  await tell(own, location.origin, { ticket: 'again' })
  expect([handOver.mock.calls, close.mock.calls.length, mayLeave()]).toEqual([[['mobile', 'passed']], 1, true])
})
