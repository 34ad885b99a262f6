import { afterEach, expect, it, vi } from 'vitest'
import { isOneClickAvailable } from '@/platform/oneClick'
import { resetStandIns, setStandIns } from '@/platform/standIns'
import { checkOneClickSupported, isOneClickReady } from './oneClickLogin'

vi.mock('@/platform/oneClick', () => ({ isOneClickAvailable: vi.fn() }))
afterEach(() => {
  vi.useRealTimers()
  resetStandIns()
})

it('caches the result for nine minutes, and waits for it for at most 8 seconds', async () => {
  vi.useFakeTimers()
  const query = vi.mocked(isOneClickAvailable)
  query.mockImplementation(() => new Promise((done) => setTimeout(done, 10_000, true)))
  const checks = [checkOneClickSupported(), checkOneClickSupported()]
  await vi.advanceTimersByTimeAsync(8000)
  expect(await Promise.all(checks)).toEqual([false, false])
  await vi.advanceTimersByTimeAsync(2000)
  expect([await checkOneClickSupported(), query.mock.calls.length]).toEqual([true, 1])

  query.mockResolvedValue(false)
  await vi.advanceTimersByTimeAsync(539_999)
  expect(await checkOneClickSupported()).toBe(true)
  await vi.advanceTimersByTimeAsync(1)
  expect(await checkOneClickSupported()).toBe(false)

  query.mockResolvedValue(true)
  await checkOneClickSupported()
  vi.setSystemTime(Date.now() - 3_600_000)
  expect(isOneClickReady()).toBe(false)

  setStandIns({ system: 'ios' })
  expect([await checkOneClickSupported(), query.mock.calls.length]).toEqual([false, 3])
})
