import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { clearCacheKeepingKeys } from '@/common/phone/cache'
import { resetStandIns, setStandIns, standIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { scheduleCacheCheck } from './cacheCheck'

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'debug').mockReturnValue()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  resetStandIns()
  localStorage.clear()
})

const pass = async (ms: number) => {
  await vi.advanceTimersByTimeAsync(ms)
  await vi.dynamicImportSettled()
}

it('clears the cache if it is larger than 500 MB, and checks that at most once a minute', async () => {
  const sizeAfter = async (ms: number, cacheSize: number) => {
    setStandIns({ cacheSize })
    await pass(ms)
    scheduleCacheCheck()
    scheduleCacheCheck()
    await pass(3000)
    return standIns.cacheSize
  }
  expect(await sizeAfter(0, 524_288_000)).toBe(524_288_000)
  expect(await sizeAfter(30_000, 524_288_001), 'the last check was less than a minute ago').toBe(524_288_001)
  expect(await sizeAfter(30_000, 524_288_001)).toBe(0)
})

it('keeps stored values, and changes to them that are made while the cache is cleared', async () => {
  setStandIns({ cacheSize: 600_000_000 })
  storage.set('userData', { accessToken: 'old' })
  storage.set('searchHistory', ['栗子'])
  storage.set('draft', 1)
  const cleared = clearCacheKeepingKeys()
  await pass(500)
  expect(standIns.cacheSize).toBe(0)
  storage.set('userData', { accessToken: '' })
  storage.remove('draft')
  await pass(10_000)
  expect(await cleared).toEqual({ size: 0, sizeString: '0 B' })
  expect({ ...localStorage }).toEqual({ userData: '{"accessToken":""}', searchHistory: '["栗子"]' })
  await expect(clearCacheKeepingKeys()).rejects.toThrow('缓存已清空')
})
