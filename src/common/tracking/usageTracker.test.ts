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
/** Returns the events since the last call: 1 is start, 2 heartbeat, 3 hidden, 4 exit. */
const eventTypes = () =>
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

it('reports usage from login to logout, and pauses in the background', async () => {
  followUsage()
  await minutes(11)
  expect(eventTypes()).toBe('122')
  usageTracker.onHide()
  await minutes(60)
  expect(eventTypes()).toBe('3')
  usageTracker.onShow()
  await minutes(6)
  expect(eventTypes()).toBe('2')
  void useUserStore().logOut(true)
  await minutes(60)
  expect(eventTypes()).toBe('4')
})

it('sends no heartbeats when the gateway doesn’t want them', async () => {
  gateway.answers = { [path]: { isEffective: 1 } }
  usageTracker.onLogin()
  await minutes(60)
  expect(eventTypes()).toBe('1')
})

it('starts a new session up to five times when the gateway has ended it', async () => {
  gateway.answers = { [path]: { error: { code: 2600 } } }
  usageTracker.onLogin()
  await minutes(10)
  expect(new Set(reports().map(({ sessionId }) => sessionId)).size).toBe(6)
})

it('stops reporting once the user’s login has expired', async () => {
  usageTracker.onLogin()
  await minutes(1)
  gateway.answers = { [path]: { error: { code: 2018 } } }
  await minutes(60)
  // The response to the heartbeat signs the user out, which reports an exit.
  expect(eventTypes()).toBe('124')
  // When a request of a guest is refused, the login page opens. A refused report would open it again
  // after the user has closed it.
  void useUserStore().logOut()
  await minutes(1)
  expect(eventTypes()).toBe('')
})
