import { beforeEach, expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { useLifeStore } from '@/store/modules/life'
import { signups } from '../../../../gateway/data/dineAndDash'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'

beforeEach(() => {
  questions.splice(0)
  signups().unshift({ signupId: '1', planId: '330100-1-1', telephone: '13800138000', at: Date.now() })
})
const open = () => openPage('/pages/life/dine-and-dash/order-detail', { signupId: 1 }, { signedIn: true })

it('offers a retry when the first load fails, and keeps its data when a later one fails', async () => {
  const failures = { '/api/bwc/signup/detail': 500 }
  sample.set({ failures })
  const screen = await open()
  await waitForText(screen, '加载失败')
  sample.set({ failures: {} })
  await tapButton(screen, '重新加载')
  await waitForText(screen, '待下单')

  sample.set({ failures })
  await nav.push('/pages/life/dine-and-dash/record')
  await nav.back()
  await new Promise((done) => setTimeout(done, 100))
  expect(screen.text()).toContain('待下单')
  sample.set({ failures: {} })
  signups()[0]!.orderedAt = Date.now()
  await nav.push('/pages/life/dine-and-dash/record')
  await nav.back()
  await waitForText(screen, '订单已同步')
})

it.each([
  ['shows the cancellation even if the response is lost', { lostAnswers: ['/api/bwc/signup/cancel'] }, '已取消报名'],
  ['shows the new state of the order if the cancellation is refused', {}, '订单已同步'],
])('asks before it cancels a sign-up, and %s', async (_, state, shown) => {
  sample.set(state)
  const screen = await open()
  await waitForText(screen, '取消报名')
  if (!('lostAnswers' in state)) signups()[0]!.orderedAt = Date.now()
  await tapButton(screen, '取消报名')
  await vi.waitFor(() => expect(questions[0]?.content).toContain('取消后将占用当日报名次数'))
  questions[0]!.answer(true)
  await waitForText(screen, shown)
  expect(useLifeStore().bwcListDirty).toBe(true)
})

it('updates the record list below the page after a cancellation', async () => {
  const screen = await openPage('/pages/life/dine-and-dash/record', {}, { signedIn: true })
  await waitForText(screen, '待下单')
  await tapButton(screen, '查看详情')
  await waitForText(screen, '取消报名')
  await tapButton(screen, '取消报名')
  await vi.waitFor(() => expect(questions).toHaveLength(1))
  questions[0]!.answer(true)
  await waitForText(screen, '已取消报名')
  await nav.back()
  await vi.waitFor(() => expect(screen.text()).not.toContain('待下单'))
})
