import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { BwcSignup } from '../signups'
import * as service from '../signups'
import FloatOrderBar from './float-order-bar.vue'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

async function open(signup: Partial<BwcSignup> | null) {
  const ask = vi
    .spyOn(service, 'getBwcEarliestSignup')
    .mockResolvedValue({ data: signup && { signupId: 1, ...signup } })
  const bar = mount(FloatOrderBar, { global: { stubs: { 'custom-image': true, BottomBar: { template: '<slot />' } } } })
  await bar.vm.refresh()
  return { bar, ask }
}

it('counts down to the deadline, then loads the next sign-up', async () => {
  const { bar, ask } = await open({ state: '10', orderDeadline: Date.now() + 30 * 3_600_000 })
  expect(bar.text()).toContain('30:00:00')
  await vi.advanceTimersByTimeAsync(1000)
  expect(bar.text()).toContain('29:59:59')
  ask.mockResolvedValue({ data: null })
  // The phone was asleep until the deadline.
  vi.setSystemTime(Date.now() + 30 * 3_600_000)
  await vi.advanceTimersByTimeAsync(1000)
  expect(ask).toHaveBeenCalledTimes(2)
  expect(bar.text()).toBe('')
})

it('reloads once a minute while the gateway still returns an expired sign-up', async () => {
  const { bar, ask } = await open({ state: 10, orderDeadline: '2020-01-01 08:00:00' })
  await vi.advanceTimersByTimeAsync(59_000)
  expect(ask).toHaveBeenCalledTimes(1)
  await vi.advanceTimersByTimeAsync(62_000)
  expect(ask).toHaveBeenCalledTimes(3)
  bar.unmount()
  await vi.advanceTimersByTimeAsync(600_000)
  expect(ask).toHaveBeenCalledTimes(3)
})

it.each([null, { state: 20, orderDeadline: Date.now() + 1e6 }, { state: 10 }])(
  'shows nothing for the sign-up %o',
  async (signup) => {
    expect((await open(signup)).bar.text()).toBe('')
  },
)
