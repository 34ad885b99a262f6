import { afterEach, expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

async function open(activityId: number) {
  const screen = await openPage('/pages/horse-race/index', { activityId }, { signedIn: true })
  await vi.waitFor(() => expect(screen.find('.registration-bar').exists()).toBe(true))
  return { screen, button: screen.get('.registration-bar button') }
}

it('registers only once after two quick taps, even if the response gets lost', async () => {
  sample.set({ lostAnswers: ['/api/mktSalesRace/register'] })
  const { screen, button } = await open(1)
  expect(screen.text()).toContain('报名赢取奖励')
  const requests = watchRequest('/api/mktSalesRace/register')
  void button.trigger('click')
  await button.trigger('click')
  await vi.waitFor(() => expect(toastState.text).toBe('报名成功'))
  expect(requests()).toEqual([{ activityId: 1 }])
  await waitForText(screen, '第 12 名')
  expect(button.text()).toBe('已报名')
})

it('lets the user register once the registration has begun, if the page was opened before', async () => {
  const { button } = await open(4)
  await button.trigger('click')
  expect(toastState.text).toBe('报名未开始')
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3 * 86_400_000 })
  await button.trigger('click')
  await vi.waitFor(() => expect(toastState.text).toBe('报名成功'))
})

it.each([
  ['without a campaign', {}, '活动ID缺失'],
  ['for a campaign that doesn’t exist', { activityId: 99 }, '活动不存在'],
])('shows a toast and closes when it is opened %s', async (_, query, text) => {
  await openPage('/pages/horse-race/index', query, { signedIn: true })
  await vi.waitFor(() => expect(toastState.text).toBe(text))
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/home/index'))
})
