import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { handOverTicket } from '@/common/login/captcha'
import { loginPendingSmsTicketKey } from '@/common/login/loginSms'
import * as sms from '@/common/service/sms'
import { storage } from '@/platform/storage'
import { hideToast, nav } from '@/router'
import { Page } from '@/router/page'
import { PAGE } from '@/router/pageHooks'
import { toastState } from '@/router/toast'
import SmsCodeField from './sms-code-field.vue'

let push: ReturnType<typeof vi.spyOn>
let sendCode: ReturnType<typeof vi.spyOn>
beforeEach(() => {
  vi.useFakeTimers()
  hideToast()
  push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  sendCode = vi.spyOn(sms, 'sendCode').mockResolvedValue({} as never)
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  localStorage.clear()
})

const open = (props: Partial<InstanceType<typeof SmsCodeField>['$props']> = {}) => {
  const page = new Page('page', 'pages/login/index', {}, async () => 'done')
  const field = mount(SmsCodeField, {
    props: { modelValue: '', purpose: 'bindMobile', mobile: '13800138000', ...props },
    global: { provide: { [PAGE as symbol]: page } },
  })
  const button = field.get('button')
  const tap = async () => {
    await vi.advanceTimersByTimeAsync(1001)
    await button.trigger('click')
    await flushPromises()
  }
  return { field, button, tap }
}

it.each([
  ['', '请输入手机号'],
  ['1380013800', '手机号码不正确'],
])('requests no code for the mobile number "%s", but shows the toast "%s"', async (mobile, toastText) => {
  await open({ mobile }).tap()
  expect([toastState.text, push.mock.calls.length]).toEqual([toastText, 0])
})

it('requests a code with the ticket of its own captcha, and starts the countdown only after the code was sent', async () => {
  const other = open()
  const { field, button, tap } = open({ fields: { accessToken: 'step' } })
  await tap()
  expect(push).toHaveBeenCalledWith('/pages/verification-code/index', { from: 'bindMobile' }, { animation: 'fade-in' })
  sendCode.mockRejectedValueOnce({ code: 1, msg: '太频繁' })
  handOverTicket('bindMobile', 'first')
  await flushPromises()
  expect(button.text()).toBe('获取')

  await tap()
  handOverTicket('mobile', 'foreign')
  handOverTicket('bindMobile', 'second')
  await flushPromises()
  const body = { accessToken: 'step', mobile: '13800138000', smsSendType: 2 }
  expect(sendCode.mock.calls).toEqual(
    ['first', 'second'].map((captchaVerifyParam) => [{ ...body, captchaVerifyParam }]),
  )
  expect([toastState.text, button.text(), other.button.text()]).toEqual(['验证码已发送', '60S', '获取'])
  expect(field.emitted('update:ticket')?.at(-1)).toEqual(['second'])

  await vi.advanceTimersByTimeAsync(59_250)
  expect([button.text(), button.element.disabled]).toEqual(['1S', true])
  await vi.advanceTimersByTimeAsync(1000)
  expect([button.text(), button.element.disabled]).toEqual(['获取', false])
})

it('uses a ticket that arrived after the login page was closed, for the same mobile number and within five minutes', async () => {
  const login = { purpose: 'mobile', keep: true } as const
  const visit = open(login)
  await visit.tap()
  visit.field.unmount()
  handOverTicket('mobile', 'late')
  open({ ...login, mobile: '13900139000' })
  expect(sendCode).not.toHaveBeenCalled()

  const back = open(login)
  await flushPromises()
  expect(sendCode.mock.calls).toEqual([[{ mobile: '13800138000', smsSendType: 0, captchaVerifyParam: 'late' }]])
  back.field.unmount()
  expect(open(login).button.text()).toBe('60S')

  handOverTicket('mobile', 'old')
  await vi.advanceTimersByTimeAsync(300_001)
  open(login)
  expect([sendCode.mock.calls.length, storage.get(loginPendingSmsTicketKey)]).toEqual([1, undefined])
})
