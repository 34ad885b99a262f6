import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { apiClient } from '@/common/service/client'
import { resetStandIns, setStandIns } from '@/platform/standIns'
import { useAppStore } from '@/store/modules/app'
import { useUserStore } from '@/store/modules/user'
import { followNetwork, startPolling, stopPolling } from './networkPoll'
import { connectSession } from './session'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  stopPolling()
  resetStandIns()
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const pass = async (ms: number) => {
  await vi.advanceTimersByTimeAsync(ms)
  await vi.dynamicImportSettled()
}

it('runs the missed parts of the launch once when the network returns', async () => {
  connectSession()
  const requests = vi.spyOn(apiClient, 'request')
  const app = useAppStore()
  setStandIns({ network: 'none' })
  startPolling()
  await pass(1200)
  expect([app.networkChange, requests.mock.calls.length]).toEqual([false, 0])

  setStandIns({ network: 'wifi' })
  await pass(500)
  expect([app.networkChange, useUserStore().cid]).toEqual([true, 'sample-push-client'])
  await pass(5000)
  expect(requests.mock.calls.map(([{ url }]) => url)).toEqual(['/api/app/getAppVersion'])
})

it('notifies pages each time a lost network returns, but not when the phone switches to another network', async () => {
  followNetwork()
  await pass(0)
  const notified = []
  for (const network of ['cellular', 'none', 'wifi', 'none', 'wifi'] as const) {
    setStandIns({ network })
    await pass(0)
    notified.push(useAppStore().networkChange)
  }
  expect(notified).toEqual([false, false, true, false, true])
})
