import { afterEach, expect, it, test, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { maskedLoading } from '@/router/loading'
import { toastState } from '@/router/toast'
import { type SampleState, sample } from '../../../../gateway/state'
import { instantGateway } from '../../../../test/instantGateway'
import { openPage } from '../../../../test/openPage'
import { watchRequest } from '../../../../test/watchRequest'
import { earningsOf, type SuperSubsidyGoods, stockOf, subsidyTexts } from './subsidyGoods'

vi.mock('@/common/poster', async (original) => ({
  ...(await original<object>()),
  renderPoster: async () => ({ path: 'blob:poster' }),
}))
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it.each<[SuperSubsidyGoods, number, string]>([
  [{ total: 100, surplus: 100 }, 100, '火热抢购中'],
  [{ total: '100', surplus: '40' }, 40, '40%'],
  [{ total: 100 }, 0, '已抢完'],
  [{ total: 0, surplus: 5 }, 100, '火热抢购中'],
  [{ activityStatus: 1, total: 100, surplus: 40 }, 100, '火热抢购中'],
])('shows the stock of %o as %i percent and "%s"', (item, percent, text) => {
  expect(stockOf(item)).toEqual({ percent, text })
})

it('adds the commission and the subsidy exactly, and counts missing amounts as 0', () => {
  expect(earningsOf({ commission: 1.1, subsidyMoney: '2.2' }).sum).toBe('3.3')
  expect(earningsOf({ subsidyMoney: 2 })).toEqual({ commission: '0', subsidy: '2', sum: '2' })
  expect(subsidyTexts({ subsidyType: 2, subsidyRatio: 0, subsidyMoney: 5 })).toBeUndefined()
})

const open = async () => {
  storage.set('cjbt_upgrade_popup_shown', true)
  const screen = await openPage('/pages/platform/cjbt', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.findAll('article').length).toBeGreaterThan(0))
  return screen
}
type Screen = Awaited<ReturnType<typeof openPage>>
const states = (screen: Screen) => screen.findAll('article em').map((label) => label.text())
const isAllSignedUp = (screen: Screen) => states(screen).every((label) => label === '立即抢购')

test('signing up marks the row without moving it, even if the response is lost', async () => {
  const screen = await open()
  const listed = watchRequest<{ currentPage: number }>('/api/mktPukBanner/querySuperSubsidyGoods')
  sample.set({ lostAnswers: ['/api/mktPukBanner/registerSuperSubsidy'] })
  await screen.findAll('article footer button')[1]!.trigger('click')
  await vi.waitFor(() => expect(states(screen).slice(0, 3)).toEqual(['立即报名', '立即抢购', '立即报名']))
  await vi.waitFor(() => expect(toastState.text).toBe('报名成功'))
  expect(listed().length).toBeGreaterThan(0)
})

test('sharing signs the user up for all goods before it shows the poster', async () => {
  const screen = await open()
  const registered = watchRequest('/api/mktPukBanner/registerAllSuperSubsidy')
  const button = screen.findAll('button').find((each) => each.find('img[alt=报名并分享]').exists())!
  await button.trigger('click')
  await button.trigger('click')
  await vi.waitFor(() => expect(toastState.text).toBe('全部报名成功，去分享吧!'))
  expect(isAllSignedUp(screen)).toBe(true)
  expect(registered()).toHaveLength(1)
  await vi.waitFor(() => expect(screen.find('img[src="blob:poster"]').exists()).toBe(true))
})

test.each<[string, Partial<SampleState>]>([
  ['活动已结束', { failures: { '/api/mktPukBanner/registerAllSuperSubsidy': { code: 1001, hint: '活动已结束' } } }],
  ['网络异常，暂时无法确认是否成功，请稍后查看', { offline: true }],
])('a failed sign-up marks no rows, and its message "%s" is not replaced by another one', async (message, state) => {
  const screen = await open()
  sample.set(state)
  await screen.get('img[alt=一键报名]').trigger('click')
  expect(maskedLoading()).toBeDefined()
  await vi.waitFor(() => expect(maskedLoading()).toBeUndefined())
  expect(toastState.text).toBe(message)
  expect(isAllSignedUp(screen)).toBe(false)
})

test('a countdown is still correct after the phone has been asleep', async () => {
  vi.useFakeTimers({ now: new Date('2027-01-02T08:00:00') })
  const gateway = instantGateway()
  const item = { activityId: 1, originGoodsId: '1', activityStatus: 1, registerStatus: 0, countdownSeconds: 3725 }
  const rows = (from: number) => ({
    resultList: Array.from({ length: 20 }, (_, n) => ({ ...item, activityId: from + n })),
  })
  gateway.answers = { querySuperSubsidyGoods: rows(1) }
  storage.set('cjbt_upgrade_popup_shown', true)
  const screen = await openPage('/pages/platform/cjbt')
  await vi.advanceTimersByTimeAsync(500)
  const left = () => screen.get('article time').text()
  expect(left()).toBe('01: 02: 05')
  vi.setSystemTime(new Date('2027-01-02T08:10:00'))
  await vi.advanceTimersByTimeAsync(1000)
  expect(left()).toMatch(/^00: 52: 0[45]$/)
})
