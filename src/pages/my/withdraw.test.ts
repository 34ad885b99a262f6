import { beforeEach, expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { account, withdrawals } from '../../../gateway/data/account'
import { type SampleState, sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import * as service from './withdraw/withdrawal'

beforeEach(() => {
  vi.restoreAllMocks()
  questions.splice(0)
  toastState.text = ''
})

const card = { channel: 1, bankNo: '6222' }

async function open(state: Partial<SampleState> = {}) {
  sample.set(state)
  const screen = await openPage('/pages/my/withdraw', {}, { signedIn: true })
  const tap = (text: string) => tapButton(screen, text)
  const reads = (text: string) => vi.waitFor(() => expect(screen.text()).toContain(text))
  const type = async (amount: string) => {
    await reads('提现金额')
    await screen.get('[name=amount]').setValue(amount)
  }
  /** Up to the sheet that asks for the confirmation. */
  const start = async (amount: string) => {
    await type(amount)
    await tap('立即提现')
    await reads('提现确认')
    await screen.get('.withdraw-confirm .van-checkbox').trigger('click')
  }
  return { screen, tap, reads, type, start }
}

it('pays out once what was confirmed, and then knows the new balance', async () => {
  const { screen, tap, reads, start } = await open()
  const { balance } = account()
  const before = withdrawals().length
  await start('900')
  expect(screen.get('.withdraw-confirm').text()).toContain('预计到手金额¥871')
  void tap('确认')
  await tap('确认')
  await reads('申请成功')
  expect(withdrawals()).toHaveLength(before + 1)
  expect(withdrawals()[0]).toMatchObject({ amount: 900, arrivalAmount: 871 })
  await reads(`可提现余额${Number((balance - 900).toFixed(2))}元`)
  expect((screen.get('[name=amount]').element as HTMLInputElement).value).toBe('')
})

it.each<[string, Partial<SampleState>]>([
  ['its costs aren’t known', { failures: { '/api/finUserAccount/calculateTaxAndServiceFee': 500 } }],
  ['withdrawals are closed', { holiday: true }],
])('nothing is offered while %s', async (_, state) => {
  const send = vi.spyOn(service, 'calculateTaxAndServiceFee')
  const { screen, type, tap } = await open(state)
  await type('100')
  await tap('立即提现')
  await vi.waitFor(() => expect(state.holiday ? screen.text() : toastState.text).toContain(state.holiday ? '关闭' : '示例失败'))
  await new Promise((done) => setTimeout(done, 50))
  expect(screen.text()).not.toContain('提现确认')
  expect(send).toHaveBeenCalledTimes(state.holiday ? 0 : 1)
})

it('agreements that were lost on the way come with the next tap', async () => {
  const { screen, tap, type, reads } = await open()
  await type('100')
  await reads('预计到账金额：¥99')
  sample.set({ failures: { '/api/lzv/common/lzParam/getByKey': 500 } })
  await tap('立即提现')
  await reads('提现确认')
  await tap('确认')
  await vi.waitFor(() => expect(toastState.text).toBe('协议配置加载失败'))
  sample.set({ failures: {} })
  await tap('确认')
  await vi.waitFor(() => screen.get('.withdraw-confirm .van-checkbox').trigger('click'))
  await tap('确认')
  await reads('申请成功')
})

it('after a refusal the form stays as it was, and all else is asked for anew', async () => {
  vi.spyOn(service, 'calculateTaxAndServiceFee').mockResolvedValueOnce({ data: { arrivedAmount: 98 } })
  const { screen, tap, start, reads } = await open()
  await start('100')
  // In another window.
  withdrawals().unshift({ amount: 50, createTime: '2027-01-01 08:00:00' })
  await tap('确认')
  await vi.waitFor(() => expect(toastState.text).toBe('预计到账金额有变化，请重新确认'))
  await reads(`可提现余额${account().balance}元`)
  expect((screen.get('[name=amount]').element as HTMLInputElement).value).toBe('100')

  await tap('立即提现')
  await reads('预计到手金额¥99')
  await screen.get('.withdraw-confirm .van-checkbox').trigger('click')
  await tap('确认')
  await reads('申请成功')
})

it('nothing is told of the account while another one may be bound', async () => {
  const { screen, reads, tap } = await open({ withdrawal: { exist: 1 } })
  await reads('暂未绑定')
  await nav.push('/pages/my/set/about')
  sample.set({ withdrawal: { exist: 0 } })
  await nav.back()
  expect(screen.text()).not.toContain('暂未绑定')
  await screen.get('[name=amount]').setValue('100')
  await tap('立即提现')
  await reads('提现确认')
  expect(questions).toEqual([])
})

it('a lost answer leads to the records in place of a second try', async () => {
  const { tap, start, reads } = await open({ withdrawal: { isAnswerLost: true } })
  await start('100')
  await tap('确认')
  await vi.waitFor(() => expect(questions[0]?.title).toBe('提现结果待确认'))
  expect(toastState.text).toBe('')
  expect(nav.pages().map(({ route }) => route)).toEqual(['pages/my/income/bill'])
  await reads('提现中')
})

it('a business goes out as one, also when the page had to load again, and keeps its rate', async () => {
  const config = '/api/finUserAccount/getWithdrawConfig'
  const send = vi.spyOn(service, 'addWithdrawalsV2')
  const { screen, tap, reads, start } = await open({ identity: { identityType: 3 }, withdrawal: card })
  await reads('发票税率1%')
  sample.set({ failures: { [config]: 500 } })
  await nav.push('/pages/my/set/about')
  await nav.back()
  await vi.waitFor(() => expect(toastState.text).toContain('示例失败'))
  await screen.get('[name=amount]').setValue('100')
  toastState.text = ''
  await tap('立即提现')
  await vi.waitFor(() => expect(toastState.text).toContain('示例失败'))

  sample.set({ failures: {} })
  screen.getComponent({ name: 'upload-tile' }).vm.$emit('update:modelValue', '/sample/upload/1')
  await start('100')
  await tap('确认')
  await reads('申请成功')
  expect(send).toHaveBeenCalledWith(expect.objectContaining({ type: 3, invoiceTaxRate: 1, invoiceUrl: '/sample/upload/1' }))
  await reads('发票税率1%')
})
