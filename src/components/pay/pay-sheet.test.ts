import { expect, test, vi } from 'vitest'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { watchRequest } from '../../../test/watchRequest'

test('lets the user select an unknown balance but not pay with it, and selects Alipay if the balance is too small', async () => {
  sample.set({ failures: { '/api/finBalance/getAccountAvailableBalance': 500 } })
  const screen = await openPage('/pages/platform/lj', {}, { signedIn: true })
  await tapButton(screen, '礼金充值')
  await vi.waitFor(() => expect(screen.findAll('.pay-methods [role=radio]')).toHaveLength(2))
  const chosen = () =>
    screen.findAll('.pay-methods [role=radio]').map((way) => way.attributes('aria-checked') === 'true')
  const fill = async (amount: string) => {
    await screen.get('[name=recharge]').setValue(amount)
    await screen.findAll('.pay-methods [role=radio]')[1]!.trigger('click')
    expect(chosen()).toEqual([false, true])
    await tapButton(screen, '确定')
  }
  await screen.get('.pay-sheet .van-checkbox').trigger('click')
  const ordered = watchRequest('/api/recharge/createOrder')
  toastState.text = ''
  await fill('60000')
  await vi.waitFor(() => expect(toastState.text).toContain('示例失败'))

  sample.set({ failures: {} })
  await fill('60000')
  await vi.waitFor(() => expect(toastState.text).toBe('余额不足'))
  expect([chosen(), ordered()]).toEqual([[true, false], []])

  await fill('60')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/platform/lj-confirm-pay'))
  expect(ordered()).toEqual([{ amount: 60, accountType: 2, createContract: 1 }])
})
