import { beforeEach, expect, it, vi } from 'vitest'
import { giveUpCaptcha, handOverTicket } from '@/common/login/captcha'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { giftMoneyBalance } from '../../../gateway/data/giftMoney'
import { type SampleState, sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { buttonOf, tapButton } from '../../../test/tapButton'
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
  /** Up to the question whether he is sure. */
  const ask = async (amount: string) => {
    await field().setValue(amount)
    await tap('提现')
    await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/verification-code/index'))
    handOverTicket('ljAlipayWithdraw', 'ticket')
    await nav.back()
    await vi.waitFor(() => expect(screen.text()).toContain(`确认提现 ¥ ${Number(amount).toFixed(2)} 至支付宝？`))
  }
  return { screen, tap, field, typed, ask }
}

it('withdraws what the user has confirmed, once', async () => {
  const { screen, tap, typed, ask } = await open()
  const { alipayWithdrawable } = giftMoneyBalance()
  const asked = watchRequest(path)
  await ask('12.5')
  void tap('确认提现')
  await tap('确认提现')
  await vi.waitFor(() => expect(toastState.text).toBe('已提交'))
  expect(asked()).toEqual([{ amount: 12.5, captchaVerifyParam: 'ticket' }])
  expect(typed()).toBe('')
  expect(giftMoneyBalance().alipayWithdrawable).toBe(alipayWithdrawable - 12.5)
  await vi.waitFor(() => expect(screen.text()).toContain(`可提现：¥ ${(alipayWithdrawable - 12.5).toFixed(2)}`))
})

it('after a refusal begins anew with another captcha, and keeps the amount', async () => {
  const { screen, tap, typed, ask } = await open({ failures: { [path]: 500 } })
  await ask('10')
  await tap('确认提现')
  await vi.waitFor(() => expect(toastState.text).toContain('示例失败'))
  await vi.waitFor(() => expect(buttonOf(screen, '确认提现')!.isVisible()).toBe(false))
  expect(typed()).toBe('10')
})

it('leads to the bills when nobody knows whether it was taken', async () => {
  const { tap, ask } = await open({ lostAnswers: [path] })
  await ask('10')
  await tap('确认提现')
  await vi.waitFor(() => expect(questions[0]?.title).toBe('提现结果待确认'))
  expect([nav.topRoute(), toastState.text]).toEqual(['pages/platform/lj-bill', ''])
})

it('refuses more than there is, and nothing for a balance that isn’t known', async () => {
  const { screen, tap, field, typed } = await open({ failures: { '/api/ljConf/balance': 500 } })
  await vi.waitFor(() => expect(screen.text()).toContain('¥ --'))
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

it('lets the user try again after he has given up the captcha', async () => {
  const { tap, field, ask } = await open()
  await field().setValue('10')
  await tap('提现')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/verification-code/index'))
  giveUpCaptcha('ljAlipayWithdraw')
  await nav.back()
  await ask('10')
})
