import { type DOMWrapper, flushPromises, type VueWrapper } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { useLifeStore } from '@/store/modules/life'
import { signups } from '../../../../gateway/data/dineAndDash'
import { type SampleState, sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'

const list = '/api/bwc/shop/list'
const clearSignups = () => signups().splice(0)

beforeEach(() => {
  vi.restoreAllMocks()
  questions.splice(0)
  useLifeStore().setLocation({ latitude: 30.27, longitude: 120.16, city: '杭州市' })
})

async function open() {
  clearSignups()
  const screen = await openPage('/pages/life/dine-and-dash/index', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.findAll('.shop')).toHaveLength(10))
  return screen
}
async function confirm(screen: VueWrapper) {
  await vi.waitFor(() => expect(screen.find('.notice').exists()).toBe(true))
  const isFlashBuy = screen.get('.notice').text().includes('您在淘宝闪购下单')
  await tapButton(screen, '确认报名')
  await screen.get('.notice .van-checkbox').trigger('click')
  void tapButton(screen, '确认报名')
  await tapButton(screen, '确认报名')
  if (!isFlashBuy) return
  await waitForText(screen, '支付时请注意')
  await screen.get('.red-packets .van-button').trigger('click')
}
/** Signs up at a shop with a single plan, because its button doesn't ask the user to choose one. */
async function signUpFromCard(screen: VueWrapper) {
  const shop = screen.findAll('.shop').find((card) => card.findAll('.plan').length === 1)!
  await shop.get('[aria-label=抢名额]').trigger('click')
  await confirm(screen)
}

it('signs up once, and shows the sign-up in the list when the user returns', async () => {
  const screen = await open()
  const requests = watchRequest(list)
  await signUpFromCard(screen)
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/life/dine-and-dash/order-detail'))
  await waitForText(screen, '秒后下单截止')
  expect(signups()).toHaveLength(1)
  expect(requests()).toEqual([])
  await nav.back()
  await waitForText(screen, '已报名')
  await vi.waitFor(() => expect(screen.get('.order-bar').text()).toMatch(/去下单预计0\d:\d\d:\d\d后超时/))
  expect(requests()).toHaveLength(1)
})

it('removes a shop without places from 只看可抢 when the user returns from a sign-up', async () => {
  const screen = await open()
  await tapButton(screen, '只看可抢')
  await vi.waitFor(() => expect(screen.findAll('.shop')).toHaveLength(10))
  const nameOf = (card: DOMWrapper<Element>) => card.get('h3').text() + card.get('.distance').text()
  const name = nameOf(screen.findAll('.shop').find((card) => card.findAll('.plan').length === 1)!)
  await signUpFromCard(screen)
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/life/dine-and-dash/order-detail'))
  // Other users take the remaining places.
  signups().push(...Array.from({ length: 50 }, () => ({ ...signups()[0]!, cancelledAt: 1 })))
  await nav.back()
  await vi.waitFor(() => expect(screen.findAll('.shop').map(nameOf)).not.toContain(name))
})

it.each<[string, string, Partial<SampleState>]>([
  ['the response to a sign-up is lost', '报名可能已成功，请到报名记录查看', { lostAnswers: ['/api/bwc/signup'] }],
  ['a sign-up is refused', '你已报名该店铺的活动', {}],
  [
    'a sign-up is one request too many',
    '操作太频繁',
    { failures: { '/api/bwc/signup': { status: 429, code: 429, msg: '操作太频繁' } } },
  ],
])('reloads the list when %s, and does not send the sign-up again', async (_, message, state) => {
  const screen = await open()
  sample.set(state)
  // Meanwhile the user has signed up on another phone.
  if (!state.lostAnswers)
    signups().push(
      ...Array.from({ length: 43 }, (_, n) => ({
        signupId: `${n}`,
        planId: `330100-${n}-1`,
        telephone: '',
        at: Date.now(),
      })),
    )
  const sent = watchRequest('/api/bwc/signup')
  await signUpFromCard(screen)
  await waitForText(screen, '已报名')
  await vi.waitFor(() => expect(screen.find('.order-bar').exists()).toBe(true))
  expect(sent()).toHaveLength(1)
  expect([questions[0]?.content ?? toastState.text, nav.topRoute()]).toEqual([
    message,
    'pages/life/dine-and-dash/index',
  ])
})

it('shows a sign-up that succeeds after the user has gone back', async () => {
  const screen = await open()
  const plan = screen.findAll('.plan').find((row) => !row.text().includes('已抢完'))!
  await plan.trigger('click')
  await tapButton(screen, '立即报名')
  sample.set({ delay: 800 })
  await confirm(screen)
  await waitForText(screen, '报名中...')
  await nav.userBack()
  expect(nav.topRoute()).toBe('pages/life/dine-and-dash/index')
  await waitForText(screen, '已报名')
  expect(nav.topRoute()).toBe('pages/life/dine-and-dash/index')
})

it('shows a cancellation that succeeds after the user has gone back', async () => {
  clearSignups()
  signups().push({ signupId: '1', planId: '330100-1-1', telephone: '13800138000', at: Date.now() })
  const screen = await openPage('/pages/life/dine-and-dash/index', {}, { signedIn: true })
  await vi.waitFor(() => expect(screen.find('.order-bar').exists()).toBe(true))
  await nav.push('/pages/life/dine-and-dash/order-detail', { signupId: 1 })
  await tapButton(screen, '取消报名')
  await vi.waitFor(() => expect(questions).toHaveLength(1))
  sample.set({ delay: 800 })
  questions[0]!.answer(true)
  await waitForText(screen, '取消中...')
  await nav.userBack()
  sample.set({ delay: 0 })
  await vi.waitFor(() => expect(screen.find('.order-bar').exists()).toBe(false))
})

it('reloads for each change of the filters or the place, but never without a place', async () => {
  const screen = await open()
  const requests = watchRequest(list)
  await tapButton(screen, '只看可抢')
  await vi.waitFor(() =>
    expect(requests()).toMatchObject([{ ableJoin: 1, sort: 'asc', platform: null, pageId: '', mapLat: '30.270000' }]),
  )
  await tapButton(screen, '只看可抢')
  await vi.waitFor(() => expect(requests()).toMatchObject([{ ableJoin: null }]))
  await tapButton(screen, '距离最近')
  useLifeStore().setLocation({ latitude: 30.66, longitude: 104.07 })
  await vi.waitFor(() => expect(requests()).toMatchObject([{ mapLat: '30.660000' }]))
  for (const city of ['杭州市', '苏州市']) {
    useLifeStore().setLocation({ city })
    await flushPromises()
  }
  expect(requests()).toEqual([])
})

it('keeps the rows and only updates the distances until the user has moved on for several steps', async () => {
  const screen = await open()
  const distance = screen.get('.shop .distance')
  const before = distance.text()
  useLifeStore().setLocation({ latitude: 30.2715, longitude: 120.16 })
  await vi.waitFor(() => expect(distance.text()).not.toBe(before))
  expect(screen.element.contains(distance.element)).toBe(true)
  useLifeStore().setLocation({ latitude: 30.273, longitude: 120.16 })
  await vi.waitFor(() => expect(screen.element.contains(distance.element)).toBe(false))
})
