import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { followUsage } from '@/app/usageTime'
import { useUserStore } from '@/store/modules/user'
import { instantGateway } from '../../../test/instantGateway'
import { signIn } from '../../../test/openPage'
import { usageTracker } from './usageTracker'

const path = '/api/user/appLogin/report'
let gateway: ReturnType<typeof instantGateway>
const minutes = (count: number) => vi.advanceTimersByTimeAsync(count * 60_000)
const reports = () => gateway.take<{ eventType: string; sessionId: string }>(path).map(({ body }) => body)
/** The events that came in since the last look: 1 start, 2 heartbeat, 3 hidden, 4 exit. */
const told = () =>
  reports()
    .map(({ eventType }) => eventType)
    .join('')

beforeEach(() => {
  gateway = instantGateway()
  gateway.answers = { [path]: { isEffective: '0' } }
  vi.useFakeTimers()
  connectSession()
  signIn()
})
afterEach(() => {
  vi.clearAllTimers()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it('counts from login to logout, and pauses in the background', async () => {
  followUsage()
  await minutes(11)
  expect(told()).toBe('122')
  usageTracker.onHide()
  await minutes(60)
  expect(told()).toBe('3')
  usageTracker.onShow()
  await minutes(6)
  expect(told()).toBe('2')
  void useUserStore().logOut(true)
  await minutes(60)
  expect(told()).toBe('4')
})

it('sends no heartbeats that the gateway doesn’t want', async () => {
  gateway.answers = { [path]: { isEffective: 1 } }
  usageTracker.onLogin()
  await minutes(60)
  expect(told()).toBe('1')
})

it('begins anew five times when the gateway has ended the session', async () => {
  gateway.answers = { [path]: { error: { code: 2600 } } }
  usageTracker.onLogin()
  await minutes(10)
  expect(new Set(reports().map(({ sessionId }) => sessionId)).size).toBe(6)
})

it('says no more once the gateway no longer knows the user', async () => {
  usageTracker.onLogin()
  await minutes(1)
  gateway.answers = { [path]: { error: { code: 2018 } } }
  await minutes(60)
  // A heartbeat, and the logout that its answer brings.
  expect(told()).toBe('124')
  usageTracker.onLogout()
})
