import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { useCountdown } from './countdown'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

const onEnd = vi.fn()
const start = () => {
  onEnd.mockClear()
  return effectScope().run(() => useCountdown(onEnd))!
}

it('follows the clock, even after the phone has slept, and calls `onEnd` once', () => {
  const { left, countTo } = start()
  countTo(Date.now() + 60_500)
  vi.advanceTimersByTime(500)
  expect(left.value).toBe(60_000)
  vi.setSystemTime(Date.now() + 50_000)
  vi.advanceTimersByTime(1000)
  expect(left.value).toBe(9000)
  vi.advanceTimersByTime(20_000)
  expect(left.value).toBe(0)
  expect(onEnd).toHaveBeenCalledTimes(1)
})

it('does not call `onEnd` if the moment has passed or is invalid', () => {
  const { left, countTo } = start()
  for (const moment of [Date.now() - 1000, Number.NaN]) countTo(moment)
  vi.advanceTimersByTime(5000)
  expect(left.value).toBe(0)
  expect(onEnd).not.toHaveBeenCalled()
})

it('starts no timer if the page has been closed before', () => {
  const scope = effectScope()
  const { countTo } = scope.run(() => useCountdown(onEnd))!
  scope.stop()
  countTo(Date.now() + 60_000)
  expect(vi.getTimerCount()).toBe(0)
})
