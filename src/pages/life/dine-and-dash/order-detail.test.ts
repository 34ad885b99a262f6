import { beforeEach, expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { useLifeStore } from '@/store/modules/life'
import { signups } from '../../../../gateway/data/dineAndDash'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'

beforeEach(() => {
  questions.splice(0)
  signups().unshift({ signupId: '1', planId: '330100-1-1', telephone: '13800138000', at: Date.now() })
})
const open = () => openPage('/pages/life/dine-and-dash/order-detail', { signupId: 1 }, { signedIn: true })
type Screen = Awaited<ReturnType<typeof open>>
const reads = (screen: Screen, text: string) => vi.waitFor(() => expect(screen.text()).toContain(text))
const tap = (screen: Screen, text: string) => tapButton(screen, text)

it('offers to load again, and keeps what it has when a later load fails', async () => {
  const failures = { '/api/bwc/signup/detail': 500 }
  sample.set({ failures })
  const screen = await open()
  await reads(screen, '加载失败')
  sample.set({ failures: {} })
  await tap(screen, '重新加载')
  await reads(screen, '待下单')

  sample.set({ failures })
  await nav.push('/pages/life/dine-and-dash/record')
  await nav.back()
  await new Promise((done) => setTimeout(done, 100))
  expect(screen.text()).toContain('待下单')
  sample.set({ failures: {} })
  signups()[0]!.orderedAt = Date.now()
  await nav.push('/pages/life/dine-and-dash/record')
  await nav.back()
  await reads(screen, '订单已同步')
})

it.each([
  ['also when the answer is lost', { lostAnswers: ['/api/bwc/signup/cancel'] }, '已取消报名'],
  ['and shows what has changed when that is refused', {}, '订单已同步'],
])('cancels after a question, %s', async (_, state, shown) => {
  sample.set(state)
  const screen = await open()
  await reads(screen, '取消报名')
  if (!('lostAnswers' in state)) signups()[0]!.orderedAt = Date.now()
  await tap(screen, '取消报名')
  await vi.waitFor(() => expect(questions[0]?.content).toContain('取消后将占用当日报名次数'))
  questions[0]!.answer(true)
  await reads(screen, shown)
  expect(useLifeStore().bwcListDirty).toBe(true)
})

it('the list beneath knows of a cancellation', async () => {
  const screen = await openPage('/pages/life/dine-and-dash/record', {}, { signedIn: true })
  await reads(screen, '待下单')
  await tap(screen, '查看详情')
  await reads(screen, '取消报名')
  await tap(screen, '取消报名')
  await vi.waitFor(() => expect(questions).toHaveLength(1))
  questions[0]!.answer(true)
  await reads(screen, '已取消报名')
  await nav.back()
  await vi.waitFor(() => expect(screen.text()).not.toContain('待下单'))
})
