import { flushPromises, type VueWrapper } from '@vue/test-utils'
import dayjs from 'dayjs'
import { expect, test, vi } from 'vitest'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { toast, toastState } from '@/router/toast'
import { useAppStore } from '@/store/modules/app'
import { lostOrder, ownOrders } from '../../../../gateway/data/orders'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { watchRequest } from '../../../../test/watchRequest'
import { recoverOrder } from './orderRequests'

const openSignedIn = (path: Parameters<typeof openPage>[0], query = {}) => openPage(path, query, { signedIn: true })
async function tap(screen: VueWrapper, name: string) {
  await tapButton(screen, name)
  await flushPromises()
}

test('loads orders by the chosen filters, keeps the activity for every state, and removes it with a second tap', async () => {
  const requests = watchRequest<{ queryParams: object }>('/api/order/getPage')
  const screen = await openSignedIn('/pages/my/order', { activityType: 1, allianceTypeCode: 1 })
  const lastAsked = () =>
    vi.waitFor(() => {
      const bodies = requests()
      expect(bodies).toHaveLength(1)
      return JSON.parse(JSON.stringify(bodies[0]!.queryParams))
    })
  const first = { type: 1, allianceTypeCode: 1, createOrderTime: '', state: null, sortField: 1, activityType: 1 }
  expect(await lastAsked()).toEqual(first)
  await vi.waitFor(() => expect(screen.get('.van-tab--active').text()).toBe('京东'))
  const { payment, estimatedMoney } = ownOrders.find(
    (order) => order.allianceTypeCode === 1 && order.activityType === 1,
  )!
  await vi.waitFor(() => expect(screen.get('.order').text()).toContain(`付款金额 ¥${payment}`))
  expect(screen.get('.order').text()).toContain(`预估佣金 ¥${estimatedMoney}`)
  await tap(screen, '已付款')
  expect(await lastAsked()).toMatchObject({ state: 1, activityType: 1 })
  await tap(screen, '全部订单')
  expect(await lastAsked()).toEqual(first)
  await tap(screen, '筛选')
  await tap(screen, '超级补贴')
  expect(await lastAsked()).not.toHaveProperty('activityType')
})

test('forgets a month that was selected in the picker but not confirmed', async () => {
  const requests = watchRequest<{ queryParams: { createOrderTime: string } }>('/api/order/getPage')
  const screen = await openSignedIn('/pages/my/order')
  await tap(screen, '选择月份')
  for (const column of screen.findAll('.van-picker-column'))
    await column.get('.van-picker-column__item').trigger('click')
  await tap(screen, '取消')
  await tap(screen, '选择月份')
  requests()
  await tap(screen, '确认')
  const thisMonth = dayjs().format('YYYY-MM')
  await vi.waitFor(() => expect(requests()).toMatchObject([{ queryParams: { createOrderTime: thisMonth } }]))
})

test('shows only the user’s own orders while orderFlag is on', async () => {
  useAppStore().emergencyFlags.orderFlag = true
  const requests = watchRequest<{ queryParams: object }>('/api/order/getPage')
  const screen = await openSignedIn('/pages/my/order')
  await tap(screen, '我的订单')
  expect(screen.text()).not.toContain('团队订单')
  expect(requests()).toMatchObject([{ queryParams: { type: 3 } }])
})

test('updates the order from the list once its detail has loaded, and keeps it as it is if that fails', async () => {
  const order = ownOrders.find(({ status, commissionStatus }) => status === 0 && commissionStatus === 1)!
  const { orderMainId, allianceTypeCode } = order
  const param = JSON.stringify({ orderMainId, allianceTypeCode, status: 1, goodsTitle: '旧标题' })
  const path = '/api/order/getDetail'
  sample.set({ failures: { [path]: { hint: '稍后再试' } } })
  const offline = await openSignedIn('/pages/my/order-detail', { param })
  await vi.waitFor(() => expect(toastState.text).toBe('稍后再试'))
  expect(offline.text()).toContain('旧标题')
  offline.unmount()

  sample.reset()
  const screen = await openSignedIn('/pages/my/order-detail', { param })
  await waitForText(screen, `收益已到账¥${order.estimatedMoney}`)
  expect(screen.text()).toContain(order.goodsTitle)
  await tap(screen, '去提现')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/my/withdraw'))
})

test('keeps the values from the list where the detail contains null', async () => {
  sample.set({ briefDetails: true })
  const order = ownOrders.find(({ alliancePlatform }) => alliancePlatform === 'JD')!
  const screen = await openSignedIn('/pages/my/order-detail', { param: JSON.stringify({ ...order, orderNo: '' }) })
  await flushPromises()
  for (const text of ['京东', `实付 ¥${order.payment}`, `¥${order.estimatedMoney}`])
    expect(screen.text()).toContain(text)
})

test('recovers a lost order, and shows a different toast for each kind of invalid input', async () => {
  const requests = watchRequest('/api/orderRecoveryRecord/orderRecovery%20')
  const screen = await openSignedIn('/pages/my/find-order')
  const submit = async (text: string) => {
    toast('…')
    await screen.get('input').setValue(text)
    await screen.get('form').trigger('submit')
  }
  for (const [text, answer] of [
    ['', '请输入订单编号'],
    ['12', '不存在的订单'],
    [' ', '未识别的订单'],
  ] as const) {
    await submit(text)
    await vi.waitFor(() => expect(toastState.text).toBe(answer))
  }
  await submit(lostOrder.orderNo)
  await vi.waitFor(() => expect(questions[0]?.title).toBe('成功找回订单！'))
  expect(requests()).toEqual([{ orderNo: '12' }, { orderNo: ' ' }, { orderNo: lostOrder.orderNo }])
})

test('tells the user if the order is already in their account', async () => {
  const screen = await openSignedIn('/pages/my/find-order')
  // The order was already recovered on an earlier visit, but the response was lost.
  await recoverOrder(lostOrder.orderNo)
  await screen.get('input').setValue(` ${lostOrder.orderNo}`)
  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(toastState.text).toBe('该订单已在您的账户中，请到我的订单查看'))
})
