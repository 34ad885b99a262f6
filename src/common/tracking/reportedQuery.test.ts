import { expect, it } from 'vitest'
import { reportedQuery } from './reportedQuery'

it.each([
  ['pages/login/code', { token: 'secret', skipBindInviteCode: '1' }, { skipBindInviteCode: '1' }],
  ['pages/webview/alipay', { url: 'https://pay.example/?order=1', title: '支付宝充值' }, { title: '支付宝充值' }],
  ['pages/webview/identity-auth', { url: 'https://check.example/?person=1' }, {}],
  ['pages/webview/index', { url: 'https://a.example/?accessToken=secret' }, {}],
  ['pages/webview/native', { url: 'https://a.example/?next=b%3Ftoken%3Dsecret' }, {}],
  ['pages/convert-link/index', { link: '卡号 6222 密码 1234' }, {}],
  ['pages/home/search', { keyword: '卡号 6222', key: 'tb' }, { key: 'tb' }],
  ['pages/verification-code/index', { from: 'mobile', mobile: '13900139000' }, { from: 'mobile' }],
  ['pages/goods/detail', { id: '1' }, { id: '1' }],
])('removes tokens, payment URLs and text from the user from the query of %s', (route, query, reported) => {
  expect(reportedQuery({ route, query })).toEqual(reported)
})
