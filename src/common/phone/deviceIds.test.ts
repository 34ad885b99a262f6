import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { resetStandIns, type StandIns, setStandIns } from '@/platform/standIns'
import { getAdvertisingId, getDeviceUniqueId, initDeviceIdPlugin } from './deviceIds'

vi.mock('@/platform/deviceIds', async (original) => {
  const phone = await original<typeof import('@/platform/deviceIds')>()
  return { ...phone, getRuntimeDeviceInfo: async () => ({ ...(await phone.getRuntimeDeviceInfo()), uuid: 'phone-1' }) }
})

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockReturnValue()
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  resetStandIns()
  localStorage.clear()
})

/** Resolves with the result and the seconds that it took. */
async function timed<T>(request: () => Promise<T>): Promise<[T, number]> {
  const start = Date.now()
  let answer: [T, number] | undefined
  void request().then((value) => {
    answer = [value, (Date.now() - start) / 1000]
  })
  while (!answer) {
    await vi.dynamicImportSettled()
    await vi.advanceTimersByTimeAsync(100)
  }
  return answer
}

it('keeps a random id until the service provides one, and then keeps that', async () => {
  setStandIns({ deviceIds: 'empty' })
  const [randomId] = await timed(getDeviceUniqueId)
  expect(randomId).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)
  setStandIns({ deviceIds: 'never' })
  expect(await timed(getDeviceUniqueId)).toEqual([randomId, 6])
  setStandIns({ deviceIds: 'given' })
  expect((await timed(getDeviceUniqueId))[0]).toBe('sample-device')
  setStandIns({ deviceIds: 'missing' })
  expect((await timed(getDeviceUniqueId))[0]).toBe('sample-device')
})

it.each<[Partial<StandIns>, string, string, number]>([
  [{}, '5a3b1c9e-0000-4000-8000-000000000a1d', 'oaid', 0],
  [{ deviceIds: 'zeros' }, '', 'oaid', 5.4],
  [{ deviceIds: 'empty' }, '', 'oaid', 5.4],
  [{ deviceIds: 'empty', brand: 'OnePlus' }, 'phone-1', 'oaid', 5.4],
  [{ system: 'ios' }, '5A3B1C9E-0000-4000-8000-00000001DFA0', 'idfa', 0],
  [{ system: 'ios', deviceIds: 'zeros' }, '', 'idfa', 0],
  [{ system: 'ios', deviceIds: 'never' }, '', 'idfa', 6],
])('with %o, returns the advertising id "%s"', async (answers, advertisingId, advertisingType, seconds) => {
  setStandIns(answers)
  const [result, taken] = await timed(getAdvertisingId)
  expect(result).toEqual({ advertisingId, advertisingType })
  expect(taken).toBeCloseTo(seconds, 0)
})

it('waits no longer than 6 s for the service to get ready', async () => {
  setStandIns({ deviceIds: 'never' })
  initDeviceIdPlugin()
  await vi.advanceTimersByTimeAsync(3000)
  setStandIns({ deviceIds: 'given' })
  expect(await timed(getDeviceUniqueId)).toEqual(['sample-device', expect.closeTo(3, 0)])
})
