import { beforeEach, expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { account, withdrawals } from '../../../gateway/data/account'
import { type SampleState, sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import * as service from './withdraw/withdrawRequests'

beforeEach(() => {
  vi.restoreAllMocks()
  questions.splice(0)
  toastState.text = ''
})

const card = { channel: 1, bankNo: '6222' }

async function open(state: Partial<SampleState> = {}) {
  sample.set(state)
  const screen = await openPage('/pages/my/withdraw', {}, { signedIn: true })
  const type = async (amount: string) => {
    await waitForText(screen, '提现金额')
    await screen.get('[name=amount]').setValue(amount)
  }
  /** Enters an amount, opens the confirmation sheet and ticks its agreement. */
  const start = async (amount: string) => {
    await type(amount)
    await tapButton(screen, '立即提现')
    await waitForText(screen, '提现确认')
    await screen.get('.withdraw-confirm .van-checkbox').trigger('click')
  }
  return { screen, type, start }
}

it('sends a confirmed withdrawal only once, and then shows the new balance', async () => {
  const { screen, start } = await open()
  const { balance } = account()
  const before = withdrawals().length
  await start('900')
  expect(screen.get('.withdraw-confirm').text()).toContain('预计到手金额¥871')
  void tapButton(screen, '确认')
  await tapButton(screen, '确认')
  await waitForText(screen, '申请成功')
  expect(withdrawals()).toHaveLength(before + 1)
  expect(withdrawals()[0]).toMatchObject({ amount: 900, arrivalAmount: 871 })
  await waitForText(screen, `可提现余额${Number((balance - 900).toFixed(2))}元`)
  expect((screen.get('[name=amount]').element as HTMLInputElement).value).toBe('')
})

it.each<[string, Partial<SampleState>]>([
  ['the fees are unknown', { failures: { '/api/finUserAccount/calculateTaxAndServiceFee': 500 } }],
  ['withdrawals are closed', { holiday: true }],
])('does not ask for a confirmation while %s', async (_, state) => {
  const send = vi.spyOn(service, 'calculateTaxAndServiceFee')
  const { screen, type } = await open(state)
  await type('100')
  await tapButton(screen, '立即提现')
  await vi.waitFor(() =>
    expect(state.holiday ? screen.text() : toastState.text).toContain(state.holiday ? '关闭' : '示例失败'),
  )
  await new Promise((done) => setTimeout(done, 50))
  expect(screen.text()).not.toContain('提现确认')
  expect(send).toHaveBeenCalledTimes(state.holiday ? 0 : 1)
})

it('loads the agreements again on the next tap if they failed to load', async () => {
  const { screen, type } = await open()
  await type('100')
  await waitForText(screen, '预计到账金额：¥99')
  sample.set({ failures: { '/api/lzv/common/lzParam/getByKey': 500 } })
  await tapButton(screen, '立即提现')
  await waitForText(screen, '提现确认')
  await tapButton(screen, '确认')
  await vi.waitFor(() => expect(toastState.text).toBe('协议配置加载失败'))
  sample.set({ failures: {} })
  await tapButton(screen, '确认')
  await vi.waitFor(() => screen.get('.withdraw-confirm .van-checkbox').trigger('click'))
  await tapButton(screen, '确认')
  await waitForText(screen, '申请成功')
})

it('keeps the form and loads everything else again after the gateway has refused a withdrawal', async () => {
  vi.spyOn(service, 'calculateTaxAndServiceFee').mockResolvedValueOnce({ data: { arrivedAmount: 98 } })
  const { screen, start } = await open()
  await start('100')
  // The user makes another withdrawal in a different window.
  withdrawals().unshift({ amount: 50, createTime: '2027-01-01 08:00:00' })
  await tapButton(screen, '确认')
  await vi.waitFor(() => expect(toastState.text).toBe('预计到账金额有变化，请重新确认'))
  await waitForText(screen, `可提现余额${account().balance}元`)
  expect((screen.get('[name=amount]').element as HTMLInputElement).value).toBe('100')

  await tapButton(screen, '立即提现')
  await waitForText(screen, '预计到手金额¥99')
  await screen.get('.withdraw-confirm .van-checkbox').trigger('click')
  await tapButton(screen, '确认')
  await waitForText(screen, '申请成功')
})

it('does not say that no account is bound while this may have changed', async () => {
  const { screen } = await open({ withdrawal: { exist: 1 } })
  await waitForText(screen, '暂未绑定')
  await nav.push('/pages/my/set/about')
  sample.set({ withdrawal: { exist: 0 } })
  await nav.back()
  expect(screen.text()).not.toContain('暂未绑定')
  await screen.get('[name=amount]').setValue('100')
  await tapButton(screen, '立即提现')
  await waitForText(screen, '提现确认')
  expect(questions).toEqual([])
})

it('opens the withdrawal records when the response is lost, instead of inviting a second try', async () => {
  const { screen, start } = await open({ withdrawal: { isAnswerLost: true } })
  await start('100')
  await tapButton(screen, '确认')
  await vi.waitFor(() => expect(questions[0]?.title).toBe('提现结果待确认'))
  expect(toastState.text).toBe('')
  expect(nav.pages().map(({ route }) => route)).toEqual(['pages/my/income/bill'])
  await waitForText(screen, '提现中')
})

it('sends the withdrawal of a business with its invoice, even if the page had to load again, and keeps the tax rate', async () => {
  const config = '/api/finUserAccount/getWithdrawConfig'
  const send = vi.spyOn(service, 'addWithdrawalsV2')
  const { screen, start } = await open({ identity: { identityType: 3 }, withdrawal: card })
  await waitForText(screen, '发票税率1%')
  sample.set({ failures: { [config]: 500 } })
  await nav.push('/pages/my/set/about')
  await nav.back()
  await vi.waitFor(() => expect(toastState.text).toContain('示例失败'))
  await screen.get('[name=amount]').setValue('100')
  toastState.text = ''
  await tapButton(screen, '立即提现')
  await vi.waitFor(() => expect(toastState.text).toContain('示例失败'))

  sample.set({ failures: {} })
  screen.getComponent({ name: 'upload-tile' }).vm.$emit('update:modelValue', '/sample/upload/1')
  await start('100')
  await tapButton(screen, '确认')
  await waitForText(screen, '申请成功')
  expect(send).toHaveBeenCalledWith(
    expect.objectContaining({ type: 3, invoiceTaxRate: 1, invoiceUrl: '/sample/upload/1' }),
  )
  await waitForText(screen, '发票税率1%')
})
