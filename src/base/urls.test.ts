import { expect, test, vi } from 'vitest'
import { buildQuery, parseRoute, parseUrlSchemeParams } from './urls'

test.each([
  ['pages/a?x=1&y', { path: 'pages/a', params: { x: '1', y: undefined } }],
  [
    '/pages/a?code=ab==&url=https%3A%2F%2Fb.cn%2F%3Fc%3D1%26d%3D2',
    { path: '/pages/a', params: { code: 'ab==', url: 'https://b.cn/?c=1&d=2' } },
  ],
  ['pages/a?off=100%', { path: 'pages/a', params: { off: '100%' } }],
  ['pages/a', { path: 'pages/a', params: {} }],
  ['pages/a?', { path: 'pages/a', params: {} }],
  [undefined, { path: '', params: {} }],
])('parses the route %j', (route, parsed) => {
  expect(parseRoute(route)).toStrictEqual(parsed)
})

test.each([
  ['rozederuv://jdAuth?state=a&code=b%20c', { platform: 'jdAuth', state: 'a', code: 'b c' }],
  ['rozederuv://alipay-return/?target=gift-home&orderNo=', { platform: 'alipay-return', target: 'gift-home' }],
  ['open rozederuv://a?x=1&x=2=3&=4 rozederuv://b', { platform: 'a', x: '2=3' }],
  [{ url: 'rozederuv://jdAuth' }, { platform: 'jdAuth' }],
  [{ path: 'rozederuv://jdAuth' }, { platform: 'jdAuth' }],
  ['https://example.com/?a=1', {}],
  ['rozederuv://', {}],
  [null, {}],
  [{}, {}],
])('parses the launch address %j', (input, params) => {
  expect(parseUrlSchemeParams(input)).toEqual(params)
})

test('parses addresses of another scheme, and returns no parameters for one that can not be decoded', () => {
  const log = vi.spyOn(console, 'error').mockReturnValue()
  expect(parseUrlSchemeParams('raveravevirav://jdAuth?state=a', 'raveravevirav://')).toEqual({
    platform: 'jdAuth',
    state: 'a',
  })
  expect(parseUrlSchemeParams('rozederuv://jdAuth?state=%')).toEqual({})
  expect(log).toHaveBeenCalledWith('解析 URL scheme 参数失败:', expect.anything())
})

test('builds a query without null and undefined, but with 0 and empty texts', () => {
  expect(buildQuery({ id: 0, name: '栗&舟', none: null, empty: '', missing: undefined })).toBe(
    'id=0&name=%E6%A0%97%26%E8%88%9F&empty=',
  )
})
