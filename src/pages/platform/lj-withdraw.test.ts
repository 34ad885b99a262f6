import { beforeEach, expect, it, vi } from 'vitest'
import { giveUpCaptcha, handOverTicket } from '@/common/login/captcha'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { giftMoneyBalance } from '../../../gateway/data/giftMoney'
import { type SampleState, sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { buttonOf, tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'
import { watchRequest } from '../../../test/watchRequest'

vi.mock('@/pages/verification-code/index.vue', () => ({ default: { render: () => null } }))

beforeEach(() => {
  questions.splice(0)
  toastState.text = ''
})

const path = '/api/lj/alipayWithdraw/apply'

async function open(state: Partial<SampleState> = {}) {
  sample.set(state)
  const screen = await openPage('/pages/platform/lj-withdraw', {}, { signedIn: true })
  const tap = (text: string) => tapButton(screen, text)
  const field = () => screen.get('[name=amount]')
  const typed = () => (field().element as HTMLInputElement).value
  /** Requests a withdrawal, up to the dialog that asks for confirmation. */
  const requestWithdrawal = async (amount: string) => {
    await field().setValue(amount)
    await tap('提现')
    await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/verification-code/index'))
    handOverTicket('ljAlipayWithdraw', 'ticket')
    await nav.back()
    await waitForText(screen, `确认提现 ¥ ${Number(amount).toFixed(2)} 至支付宝？`)
  }
  return { screen, tap, field, typed, requestWithdrawal }
}

it('withdraws the confirmed amount once for two taps', async () => {
  const { screen, tap, typed, requestWithdrawal } = await open()
  const { alipayWithdrawable } = giftMoneyBalance()
  const requests = watchRequest(path)
  await requestWithdrawal('12.5')
  void tap('确认提现')
  await tap('确认提现')
  await vi.waitFor(() => expect(toastState.text).toBe('已提交'))
  expect(requests()).toEqual([{ amount: 12.5, captchaVerifyParam: 'ticket' }])
  expect(typed()).toBe('')
  expect(giftMoneyBalance().alipayWithdrawable).toBe(alipayWithdrawable - 12.5)
  await waitForText(screen, `可提现：¥ ${(alipayWithdrawable - 12.5).toFixed(2)}`)
})

it('closes the dialog after a refusal, so that the next attempt starts with a new captcha, and keeps the amount', async () => {
  const { screen, tap, typed, requestWithdrawal } = await open({ failures: { [path]: 500 } })
  await requestWithdrawal('10')
  await tap('确认提现')
  await vi.waitFor(() => expect(toastState.text).toContain('示例失败'))
  await vi.waitFor(() => expect(buttonOf(screen, '确认提现')!.isVisible()).toBe(false))
  expect(typed()).toBe('10')
})

it('opens the list of transactions when the response to a withdrawal is lost', async () => {
  const { tap, requestWithdrawal } = await open({ lostAnswers: [path] })
  await requestWithdrawal('10')
  await tap('确认提现')
  await vi.waitFor(() => expect(questions[0]?.title).toBe('提现结果待确认'))
  expect([nav.topRoute(), toastState.text]).toEqual(['pages/platform/lj-bill', ''])
})

it('refuses an amount above the balance, but only if the balance is known', async () => {
  const { screen, tap, field, typed } = await open({ failures: { '/api/ljConf/balance': 500 } })
  await waitForText(screen, '¥ --')
  await field().setValue('00012.345')
  expect(typed()).toBe('12.34')
  toastState.text = ''
  await tap('提现')
  await vi.waitFor(() => expect(toastState.text).toContain('示例失败'))

  sample.set({ failures: {} })
  await tap('全部')
  const all = giftMoneyBalance().alipayWithdrawable
  await vi.waitFor(() => expect(typed()).toBe(all.toFixed(2)))
  await field().setValue((all + 0.01).toFixed(2))
  await tap('提现')
  await vi.waitFor(() => expect(toastState.text).toBe('提现金额不能超过支付宝可提现金额'))
  expect(nav.topRoute()).toBe('pages/platform/lj-withdraw')
})

it('lets the user try again after cancelling the captcha', async () => {
  const { tap, field, requestWithdrawal } = await open()
  await field().setValue('10')
  await tap('提现')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/verification-code/index'))
  giveUpCaptcha('ljAlipayWithdraw')
  await nav.back()
  await requestWithdrawal('10')
})
