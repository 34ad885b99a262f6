import { beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { nav, pageStack } from '@/router'
import { createPageStack } from '@/router/pageStack'
import type { PagePath } from '@/router/pageTable'
import { useUserStore } from '@/store/modules/user'
import { newToken } from '../../gateway/data/users'
import { sample } from '../../gateway/state'
import { installRouterGuard } from './guard'
import { connectSession } from './session'

vi.mock('@/router/pageFiles', () => ({ loadPage: async () => () => null, reloadWhenOutdated: () => {} }))

const form = { mobile: '13800138000', smsCode: '123456' }
/** The pages over the home page, once the navigations asked for so far, and what the guard opened instead, have ended. */
const over = async () => {
  await nav.close('')
  await nav.close('')
  return nav
    .pages()
    .map((page) => page.route)
    .slice(1)
}

beforeAll(() => {
  installRouterGuard()
  connectSession()
})
beforeEach(async () => {
  sample.reset()
  await nav.relaunch('/pages/home/index')
})

it.each<[string, PagePath, string]>([
  ['to the page that was wanted', '/pages/my/goods/index', 'pages/my/goods/index'],
  ['but from the messages to where the user was', '/pages/my/msg/index', 'pages/goods/detail'],
])('a protected page asks for a login, which leads %s', async (_, wanted, reached) => {
  await nav.push('/pages/goods/detail', { id: 1 })
  // A second tap, before the login page shows.
  void nav.push(wanted, { tab: '2&3' })
  expect(await nav.push(wanted, { tab: '2&3' })).toBe('refused')
  expect(await over()).toEqual(['pages/goods/detail', 'pages/login/index'])
  await useUserStore().loginByPhone(form)
  await vi.waitFor(() => expect(nav.topRoute()).toBe(reached))
  expect(nav.pages().at(-1)?.query).toEqual(reached === 'pages/goods/detail' ? { id: '1' } : { tab: '2&3' })
})

it('a reload of the login page still leads to the page that was wanted', async () => {
  await nav.push('/pages/my/order', { tab: 2 })
  await over()
  const open = nav.pages()
  useUserStore().setToPath(null)
  vi.spyOn(nav, 'topRoute').mockReturnValueOnce('')
  await pageStack.start(open)
  expect(useUserStore().toPath).toEqual({ url: 'pages/my/order', query: { tab: '2' }, search: 'tab=2' })
})

it('a damaged note of it, or a guard that fails, still leads into the app', async () => {
  await nav.push('/pages/my/order')
  await over()
  const open = nav.pages()
  sessionStorage.setItem('wantedAfterLogin', '{"route":')
  vi.spyOn(nav, 'topRoute').mockReturnValueOnce('')
  await pageStack.start(open)
  expect(nav.topRoute()).toBe('pages/login/index')

  const stack = createPageStack({ load: () => () => null, leaveApp: async () => {} })
  stack.setGuard(async () => {
    throw new Error('The guard has failed')
  })
  await stack.start(open)
  expect(stack.nav.topRoute()).toBe('pages/home/index')
})

it('taps on a protected tab, too', async () => {
  expect(await nav.switchTab('/pages/my/index')).toBe('refused')
  expect(await over()).toEqual(['pages/login/index'])
  await useUserStore().loginByPhone(form)
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/my/index'))
})

it.each<[string, object, string]>([
  ['jd', {}, 'pages/login/index'],
  ['JD ', {}, 'pages/goods/detail'],
  ['TAOBAO', {}, 'pages/goods/detail'],
  ['JD', { accessToken: 'token', userInfo: { userId: '1', jdAuth: 0 } }, 'pages/full-screen/auth'],
  ['JD', { accessToken: 'token', userInfo: { userId: '1', jdAuth: 1 } }, 'pages/goods/detail'],
])('goods of "%s" for %o: %s', async (platform, user, opened) => {
  useUserStore().$patch(user)
  await nav.push('/pages/goods/detail', { platform })
  expect(await over()).toEqual([opened])
})

it.each([
  ['is fetched first', {}, 'pages/my/order'],
  ['leads to the login page when it can not be had', { failures: { '/api/user/getBaseInfo': 500 } }, 'pages/login/index'],
  ['leads to one login page when the token has expired', { tokenExpired: true }, 'pages/login/index'],
])('a missing profile %s', async (_, state, opened) => {
  sample.set(state)
  const user = useUserStore()
  user.accessToken = newToken()
  await nav.push('/pages/my/order')
  expect(await over()).toEqual([opened])
  expect(user.isLogin).toBe(!('tokenExpired' in state))
})

it.each<[string, object, string[], hasProfile: boolean]>([
  ['late', {}, [], true],
  ['lost', { offline: true }, ['pages/login/index'], false],
  ['refused', { failures: { '/api/user/getBaseInfo': 500 } }, ['pages/login/index'], false],
  ['asked for with an expired token', { tokenExpired: true }, ['pages/login/index'], false],
])('who buys while his profile is %s is asked to sign in only where it can’t be had', async (_, state, opened, hasProfile) => {
  sample.set(state)
  const user = useUserStore()
  user.accessToken = newToken()
  expect(user.isAuth('TAOBAO')).toBe(false)
  expect([await over(), user.hasProfile]).toEqual([opened, hasProfile])
})

it.each([
  ['gets lost', () => Promise.reject({ errMsg: 'request:fail' })],
  ['never comes', () => new Promise<never>(() => {})],
])('who has just signed in and whose profile %s is free to go on', async (_, answer) => {
  const user = useUserStore()
  await nav.switchTab('/pages/my/index')
  expect(await over()).toEqual(['pages/login/index'])
  user.accessToken = newToken()
  vi.spyOn(user, 'awaitUserInfo').mockImplementation(answer)
  vi.useFakeTimers()
  const opening = nav.switchTab('/pages/my/index')
  await vi.advanceTimersByTimeAsync(8000)
  vi.useRealTimers()
  expect([await opening, await over(), nav.topRoute()]).toEqual(['refused', [], 'pages/home/index'])
})

it('who signs in after an expired session isn’t let to the open pages while nobody tells whose they are', async () => {
  const user = useUserStore()
  user.$patch({ accessToken: newToken(), userInfo: { userId: '800001' } })
  await nav.push('/pages/my/order')
  user.logOut()
  expect(await over()).toEqual(['pages/my/order', 'pages/login/index'])
  sample.set({ failures: { '/api/user/getBaseInfo': 500 } })
  await user.loginByPhone(form)
  expect([await over(), user.accessToken]).toEqual([['pages/my/order', 'pages/login/index'], ''])
  sample.set({ failures: {}, user: { userId: '800002' } })
  await user.loginByPhone(form)
  expect([await over(), nav.topRoute(), user.toPath]).toEqual([[], 'pages/my/index', null])
})

it('nobody returns to the cancellation of an account', async () => {
  const user = useUserStore()
  user.$patch({ accessToken: newToken(), userInfo: { userId: '1' }, toPath: { url: 'pages/goods/share', query: {}, search: '' } })
  await nav.push('/pages/my/set/cancel-account-validate')
  user.logOut()
  expect(await over()).toEqual(['pages/my/set/cancel-account-validate', 'pages/login/index'])
  expect(user.toPath).toBeNull()
})

it.each([
  ['back for a user who has one', { userInfo: { userId: '1', mobile: '13800138000' }, pendingToken: 'token' }, []],
  ['to the login page when the login is not under way', {}, ['pages/goods/detail', 'pages/login/index']],
  ['on when it is', { pendingToken: 'token' }, ['pages/goods/detail', 'pages/login/bind-mobile']],
])('binding a mobile number leads %s', async (_, user, opened) => {
  useUserStore().$patch(user)
  await nav.push('/pages/goods/detail')
  await nav.push('/pages/login/bind-mobile')
  expect(await over()).toEqual(opened)
})
