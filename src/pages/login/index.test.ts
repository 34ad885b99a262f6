import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { nav, type PageRoute } from '@/router'
import { Page } from '@/router/page'
import { PAGE } from '@/router/pageHooks'
import { useUserStore } from '@/store/modules/user'
import Login from './index.vue'

afterEach(() => {
  vi.restoreAllMocks()
})

const open = () => {
  const page = new Page('login', 'pages/login/index', {}, () => Promise.resolve('done'))
  return mount(Login, { global: { provide: { [PAGE as symbol]: page } } })
}

test('a tap signs in once; after a failure the number is still there and can be sent again', async () => {
  let fail = (_reason: unknown): void => {}
  const loginByPhone = vi.spyOn(useUserStore(), 'loginByPhone').mockReturnValue(new Promise((_, reject) => (fail = reject)))
  const login = open()
  const field = login.get('input')
  await field.setValue('138')
  await login.get('form').trigger('submit')
  expect(loginByPhone).not.toHaveBeenCalled()

  await field.setValue('13800138000')
  await login.get('form').trigger('submit')
  await login.get('form').trigger('submit')
  expect(loginByPhone.mock.calls).toEqual([[{ mobile: '13800138000', code: '' }]])

  fail({ code: 1, msg: '手机号未注册' })
  await flushPromises()
  expect(field.element.value).toBe('13800138000')
  await login.get('form').trigger('submit')
  expect(loginByPhone).toHaveBeenCalledTimes(2)
})

test.each<[string, PageRoute[], 'back' | 'switchTab']>([
  ['to an open page', ['pages/home/index', 'pages/goods/detail'], 'back'],
  ['home instead of to a page that needs a login', ['pages/home/index', 'pages/my/order'], 'switchTab'],
  ['home when nothing lies beneath', [], 'switchTab'],
])('the arrow leads %s', async (_name, beneath, way) => {
  const routes: PageRoute[] = [...beneath, 'pages/login/index']
  vi.spyOn(nav, 'pages').mockReturnValue(routes.map((route) => ({ key: route, route, query: {} })))
  const ways = { back: vi.spyOn(nav, 'back').mockResolvedValue('done'), switchTab: vi.spyOn(nav, 'switchTab').mockResolvedValue('done') }
  await open().get('[aria-label=返回]').trigger('click')
  expect([ways.back.mock.calls.length, ways.switchTab.mock.calls]).toEqual(way === 'back' ? [1, []] : [0, [['/pages/home/index']]])
})
