import { beforeEach, expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { account } from '../../../gateway/data/account'
import { bookRecharge, giftMoneyBalance } from '../../../gateway/data/giftMoney'
import { openPayOrder } from '../../../gateway/data/payOrders'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'
import { waitForText } from '../../../test/waitForText'

beforeEach(() => {
  questions.splice(0)
  toastState.text = ''
})

const path = '/api/lzv/payment/initiate'

async function pay(smsCode: string) {
  const orderNo = openPayOrder('LJ', {
    amount: 60,
    msg: '礼金充值',
    target: 'gift-home',
    settle: (by) => bookRecharge(60, by),
  })
  const screen = await openPage(
    '/pages/platform/lj-confirm-pay',
    { orderNo, payChannel: 2, amount: 60 },
    { signedIn: true },
  )
  await waitForText(screen, '支付验证')
  const code = screen.get('input[aria-label=验证码]')
  await code.setValue(smsCode)
  await screen.get('form').trigger('submit')
  return code.element as HTMLInputElement
}

it('pays a recharge from the balance', async () => {
  const { balance } = account()
  const { credit } = giftMoneyBalance()
  await pay('123456')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/platform/lj-pay-success'))
  expect([account().balance, giftMoneyBalance().credit]).toEqual([Number((balance - 60).toFixed(2)), credit + 60])
})

it('clears a wrong code so that the user can enter another one', async () => {
  const code = await pay('000000')
  await vi.waitFor(() => expect(toastState.text).toBe('验证码错误'))
  expect([code.value, nav.topRoute()]).toEqual(['', 'pages/platform/lj-confirm-pay'])
})

it('opens the list of transactions when the response to the payment is lost', async () => {
  sample.set({ lostAnswers: [path] })
  await pay('123456')
  await vi.waitFor(() => expect(questions[0]?.title).toBe('支付结果待确认'))
  expect(nav.topRoute()).toBe('pages/platform/lj-bill')
})

it('confirms the payment even if the user has opened another page, and removes the payment page below it', async () => {
  sample.set({ delay: 200 })
  await pay('123456')
  await nav.push('/pages/html/about/user-notice')
  await vi.waitFor(() => expect(toastState.text).toBe('支付成功'))
  expect(nav.pages().map(({ route }) => route)).toEqual(['pages/html/about/user-notice'])
})

it('sends a user without a mobile number to bind one, but only once', async () => {
  sample.set({ user: { mobile: '' } })
  await openPage('/pages/platform/lj-confirm-pay', { orderNo: 'LJ1' }, { signedIn: true })
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/my/set/edit-mobile'))
  await nav.back()
  await new Promise((done) => setTimeout(done, 400))
  expect(nav.topRoute()).toBe('pages/platform/lj-confirm-pay')
})
