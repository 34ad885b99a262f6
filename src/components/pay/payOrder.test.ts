import { beforeEach, expect, it, vi } from 'vitest'
import { settings } from '@/base/settings'
import { RequestError } from '@/common/service/client'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { useUserStore } from '@/store/modules/user'
import { openAlipay, openOrder } from './payOrder'

beforeEach(() => {
  questions.splice(0)
  toastState.text = ''
})

it.each([
  ['LJ1', { data: { orderNo: 'LJ1' } }],
  ['LJ1', { data: null, success: true, orderNo: 'LJ1' }],
  [undefined, { data: { success: false, orderNo: 'LJ1', errorMsg: '今天充得太多了' } }, '今天充得太多了'],
  [undefined, { data: null }, '创建订单失败'],
])('resolves with the order number %s for the response %j', async (orderNo, answer, toastText = '') => {
  expect(await openOrder(async () => answer)).toBe(orderNo)
  expect(toastState.text).toBe(toastText)
})

it.each([
  [{ code: 10400, msg: '请先认证' }, '请先认证'],
  [{ code: '10400' }, '请先完成实名认证'],
])('asks the user to verify their identity after the refusal %j', async (refusal, content) => {
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  expect(await openOrder(() => Promise.reject(new RequestError(refusal)))).toBeUndefined()
  expect(questions[0]).toMatchObject({ title: '提示', content })
  questions[0]!.answer(true)
  await vi.waitFor(() => expect(push).toHaveBeenCalledWith('/pages/my/set/identity-auth'))
})

it.each([
  [{ errMsg: 'request:fail' }, '网络错误,请求超时'],
  [{ errMsg: 'request:fail no envelope', data: '' }, '网络错误,请求超时'],
  [{ errMsg: 'request:fail', statusCode: 500, data: { error: { code: 500, msg: '系统繁忙' } } }, '系统繁忙'],
  // The request client has already shown its own message, which stays.
  [{ code: 500 }, ''],
])('after a request that failed with %j, shows the toast "%s"', async (failure, toastText) => {
  expect(await openOrder(() => Promise.reject(new RequestError(failure)))).toBeUndefined()
  expect(toastState.text).toBe(toastText)
})

it('opens the payment page with the order, the return scheme and the access token', () => {
  useUserStore().accessToken = 'a b'
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  void openAlipay('LJ1', { title: '支付宝充值', amount: 60 })
  expect(push).toHaveBeenCalledWith('/pages/webview/alipay', {
    title: '支付宝充值',
    orderNo: 'LJ1',
    amount: 60,
    url: `${settings.activityH5Url}/#/pages/pay-url/alipay?orderNo=LJ1&scheme=raveravevirav&accessToken=a%20b`,
  })
})
