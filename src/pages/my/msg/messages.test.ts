import { expect, it, vi } from 'vitest'
import { nav, pageStack } from '@/router'
import { toastState } from '@/router/toast'
import { messages } from '../../../../gateway/data/messages'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'
import { groupsOf, priceDropOf, type UserMessage } from './messages'
import { openMessageTarget } from './messageTargets'

vi.mock('@/components/web/web-host.vue', () => ({ default: { render: () => null } }))

const topPage = () => {
  const { route = '', query } = nav.pages().at(-1) ?? {}
  return [route, query]
}

it('opens a category only once for two taps, and marks its messages as read', async () => {
  const screen = await openPage('/pages/my/msg/index', {}, { signedIn: true })
  const unread = (category: number) =>
    messages().filter((message) => message.category === category && !message.isRead).length
  const all = [0, 1, 2, 3, 4, 5].reduce((sum, category) => sum + unread(category), 0)
  await waitForText(screen, `消息(${all})`)
  const offers = unread(0)
  const row = screen.findAll('button').find((button) => button.text().includes('优惠消息'))!
  void row.trigger('click')
  void row.trigger('click')
  await vi.waitFor(() => expect(topPage()).toEqual(['pages/my/msg/list', { category: '0', name: '优惠消息' }]))
  await waitForText(screen, '今天')
  await nav.back()
  expect(topPage()[0]).toBe('pages/my/msg/index')
  await waitForText(screen, `消息(${all - offers})`)
})

const route = { type: 4, data: { route: '/pages/my/college' } }
it.each<[string, UserMessage, type: number, page: string, query?: object]>([
  ['an offer with a route', { contentMap: route }, 0, 'pages/my/college'],
  [
    'an offer without a route',
    { contentMap: { type: 2, params: 7, data: {} } },
    0,
    'pages/home/custom-page',
    { id: '7' },
  ],
  ['a notice', { id: 3, contentMap: route }, 5, 'pages/my/msg/detail', { id: '3' }],
  ['a Vipshop message', { contentMap: { name: '唯品会' } }, 3, 'pages/webview/index'],
  ['a message without a target', { contentMap: null }, 3, 'pages/my/set/index'],
])('opens the right page for %s', async (_, message, type, page, query = {}) => {
  await openPage('/pages/my/set/index', {}, { signedIn: true })
  await openMessageTarget(message, type)
  await vi.waitFor(() => expect(topPage()).toMatchObject([page, query]))
})

it('opens the authorisation page for a Vipshop message if Vipshop is not authorised yet', async () => {
  sample.set({ refusedPlatforms: ['VIP'] })
  await openPage('/pages/my/set/index', {}, { signedIn: true })
  await openMessageTarget({ contentMap: { name: '唯品会' } }, 1)
  await vi.waitFor(() => expect(topPage()[0]).toBe('pages/full-screen/auth'))
})

it('lists a message only once when a newer one has pushed it onto the next page', () => {
  const known = new Set<UserMessage['id']>()
  groupsOf({ '2027-01-02': [{ id: 3 }], '2027-01-01': [{ id: 2 }] }, known)
  expect(groupsOf({ '2027-01-01': [{ id: 2 }, { id: 1 }], '2026-12-31': null }, known)).toEqual([
    { date: '2027-01-01', list: [{ id: 1 }] },
  ])
})

it('lists older messages even if more new ones than a page holds have arrived in the meantime', async () => {
  const screen = await openPage('/pages/my/msg/list', { category: 0 }, { signedIn: true })
  await vi.waitFor(() => expect(screen.findAll('.message').length).toBeGreaterThan(0))
  const newest = messages().find(({ category }) => category === 0)!
  messages().unshift(...Array.from({ length: 20 }, (_, index) => ({ ...newest, id: `new${index}` })))
  pageStack.top()!.events.reachBottom.emit()
  await vi.waitFor(() => expect(screen.findAll('.message').length).toBeGreaterThan(20))
})

it.each([
  ['{"route":"/pages/goods/detail?id=1","price":"9.9"}', '9.9'],
  ['/pages/goods/detail', undefined],
])('reads the price drop from %s with the price %s', (functionContent, price) => {
  expect(priceDropOf({ functionContent })).toBeDefined()
  expect(priceDropOf({ functionContent })?.price).toBe(price)
})

it('shows a toast and goes back if the page of a notice is opened without an ID', async () => {
  await openPage('/pages/my/set/index', {}, { signedIn: true })
  await nav.push('/pages/my/msg/detail')
  await vi.waitFor(() => expect(topPage()[0]).toBe('pages/my/set/index'))
  expect(toastState.text).toBe('未查询到该消息')
})
