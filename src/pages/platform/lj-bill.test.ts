import { expect, it, vi } from 'vitest'
import { handleAlipayReturn } from '@/app/alipayReturn'
import { nav } from '@/router'
import { bookRecharge } from '../../../gateway/data/giftMoney'
import { openPage } from '../../../test/openPage'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

it('shows why a withdrawal failed, and the refunds of another one', async () => {
  const screen = await openPage('/pages/platform/lj-bill', {}, { signedIn: true })
  await screen.findAll('[role=tab]')[2]!.trigger('click')
  const tap = (text: string) =>
    screen
      .findAll('button')
      .find((button) => button.text().includes(text))!
      .trigger('click')
  await waitForText(screen, '失败原因 >')
  const reason = '失败原因：支付宝账号与实名信息不一致'
  const requests = watchRequest('/api/lj/alipayWithdraw/detail')
  await tap('失败原因 >')
  await waitForText(screen, reason)
  await tap('失败原因 >')
  await vi.waitFor(() => expect(screen.text()).not.toContain(reason))
  expect(requests()).toHaveLength(1)

  await tap('查看详情 >')
  await waitForText(screen, '退款失败')
  expect(nav.topRoute()).toBe('pages/platform/lj-bill-detail')
})

it('shows a new recharge when the user returns from paying it', async () => {
  const screen = await openPage('/pages/platform/lj-bill', {}, { signedIn: true })
  await waitForText(screen, '创建礼金')
  await nav.push('/pages/platform/lj-tutorial')
  bookRecharge(12_345, 'alipay', 'LJ9')
  await handleAlipayReturn({ target: 'gift-record', orderNo: 'LJ9' })
  await waitForText(screen, '+12,270.93')
})
