import { expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { messages } from '../../../../gateway/data/messages'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { groupsOf, priceDropOf, type UserMessage } from './messages'
import { openMessageTarget } from './messageTargets'

vi.mock('@/components/web/web-host.vue', () => ({ default: { render: () => null } }))

const place = () => {
  const { route = '', query } = nav.pages().at(-1) ?? {}
  return [route, query]
}

it('opens a kind once, and marks it as read', async () => {
  const screen = await openPage('/pages/my/msg/index', {}, { signedIn: true })
  const unread = (category: number) => messages().filter((message) => message.category === category && !message.isRead).length
  const all = [0, 1, 2, 3, 4, 5].reduce((sum, category) => sum + unread(category), 0)
  await vi.waitFor(() => expect(screen.text()).toContain(`消息(${all})`))
  const offers = unread(0)
  const row = screen.findAll('button').find((button) => button.text().includes('优惠消息'))!
  void row.trigger('click')
  void row.trigger('click')
  await vi.waitFor(() => expect(place()).toEqual(['pages/my/msg/list', { category: '0', name: '优惠消息' }]))
  await vi.waitFor(() => expect(screen.text()).toContain('今天'))
  await nav.back()
  expect(place()[0]).toBe('pages/my/msg/index')
  await vi.waitFor(() => expect(screen.text()).toContain(`消息(${all - offers})`))
})

const route = { type: 4, data: { route: '/pages/my/college' } }
it.each<[string, UserMessage, type: number, page: string, query?: object]>([
  ['an offer with a page of its own', { contentMap: route }, 0, 'pages/my/college'],
  ['an offer without one', { contentMap: { type: 2, params: 7, data: {} } }, 0, 'pages/home/custom-page', { id: '7' }],
  ['a notice', { id: 3, contentMap: route }, 5, 'pages/my/msg/detail', { id: '3' }],
  ['Vipshop', { contentMap: { name: '唯品会' } }, 3, 'pages/webview/index'],
  ['a message that leads nowhere', { contentMap: null }, 3, 'pages/my/set/index'],
])('a tap: %s', async (_, message, type, page, query = {}) => {
  await openPage('/pages/my/set/index', {}, { signedIn: true })
  await openMessageTarget(message, type)
  await vi.waitFor(() => expect(place()).toMatchObject([page, query]))
})

it('asks for nothing where Vipshop has still to be authorised', async () => {
  sample.set({ refusedPlatforms: ['VIP'] })
  await openPage('/pages/my/set/index', {}, { signedIn: true })
  await openMessageTarget({ contentMap: { name: '唯品会' } }, 1)
  await vi.waitFor(() => expect(place()[0]).toBe('pages/full-screen/auth'))
})

it('lists a message once that a newer one has pushed onto the next page', () => {
  const known = new Set<UserMessage['id']>()
  groupsOf({ '2027-01-02': [{ id: 3 }], '2027-01-01': [{ id: 2 }] }, known)
  expect(groupsOf({ '2027-01-01': [{ id: 2 }, { id: 1 }], '2026-12-31': null }, known)).toEqual([{ date: '2027-01-01', list: [{ id: 1 }] }])
})

it.each([
  ['{"route":"/pages/goods/detail?id=1","price":"9.9"}', '9.9'],
  ['/pages/goods/detail', undefined],
])('reads what %s says of the price', (functionContent, price) => {
  expect(priceDropOf({ functionContent })).toBeDefined()
  expect(priceDropOf({ functionContent })?.price).toBe(price)
})

it('goes back from a notice that nobody has named', async () => {
  await openPage('/pages/my/set/index', {}, { signedIn: true })
  await nav.push('/pages/my/msg/detail')
  await vi.waitFor(() => expect(place()[0]).toBe('pages/my/set/index'))
  expect(toastState.text).toBe('未查询到该消息')
})
