import { beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { RequestError } from '@/common/service/client'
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
/**
 * Returns the pages above the home page, after all requested navigations and the pages that the guard opens instead.
 */
const pagesAboveHome = async () => {
  await nav.settled()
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
  ['the page that the user wanted', '/pages/my/goods/index', 'pages/my/goods/index'],
  ['the previous page if they wanted to read messages', '/pages/my/msg/index', 'pages/goods/detail'],
])('opens the login page instead of a protected page, and after the login %s', async (_, wanted, reached) => {
  await nav.push('/pages/goods/detail', { id: 1 })
  // A second tap before the login page has opened.
  void nav.push(wanted, { tab: '2&3' })
  expect(await nav.push(wanted, { tab: '2&3' })).toBe('refused')
  expect(await pagesAboveHome()).toEqual(['pages/goods/detail', 'pages/login/index'])
  await useUserStore().loginByPhone(form)
  await vi.waitFor(() => expect(nav.topRoute()).toBe(reached))
  expect(nav.pages().at(-1)?.query).toEqual(reached === 'pages/goods/detail' ? { id: '1' } : { tab: '2&3' })
})

it('remembers the page that the user wanted when the login page is reloaded', async () => {
  await nav.push('/pages/my/order', { tab: 2 })
  await pagesAboveHome()
  const open = nav.pages()
  useUserStore().setToPath(null)
  vi.spyOn(nav, 'topRoute').mockReturnValueOnce('')
  await pageStack.start(open)
  expect(useUserStore().toPath).toEqual({ url: 'pages/my/order', query: { tab: '2' }, search: 'tab=2' })
})

it('starts the app even if the record of that page is damaged, or if the guard fails', async () => {
  await nav.push('/pages/my/order')
  await pagesAboveHome()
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

it('opens the login page instead of a protected tab, and the tab after the login', async () => {
  expect(await nav.switchTab('/pages/my/index')).toBe('refused')
  expect(await pagesAboveHome()).toEqual(['pages/login/index'])
  await useUserStore().loginByPhone(form)
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/my/index'))
})

it.each<[string, object, string]>([
  ['jd', {}, 'pages/login/index'],
  ['JD ', {}, 'pages/goods/detail'],
  ['TAOBAO', {}, 'pages/goods/detail'],
  ['JD', { accessToken: 'token', userInfo: { userId: '1', jdAuth: 0 } }, 'pages/full-screen/auth'],
  ['JD', { accessToken: 'token', userInfo: { userId: '1', jdAuth: 1 } }, 'pages/goods/detail'],
])('for goods of the platform "%s" and the user %o, opens %s', async (platform, user, opened) => {
  useUserStore().$patch(user)
  await nav.push('/pages/goods/detail', { platform })
  expect(await pagesAboveHome()).toEqual([opened])
})

it.each([
  ['loads it before it opens the page', {}, 'pages/my/order'],
  ['opens the login page if it can not be loaded', { failures: { '/api/user/getBaseInfo': 500 } }, 'pages/login/index'],
  ['opens a single login page if the token has expired', { tokenExpired: true }, 'pages/login/index'],
])('when the profile is missing, %s', async (_, state, opened) => {
  sample.set(state)
  const user = useUserStore()
  user.accessToken = newToken()
  await nav.push('/pages/my/order')
  expect(await pagesAboveHome()).toEqual([opened])
  expect(user.isLogin).toBe(!('tokenExpired' in state))
})

it.each<[string, object, string[], hasProfile: boolean]>([
  ['waits for a profile that arrives late', {}, [], true],
  ['opens the login page if the profile can not be loaded', { offline: true }, ['pages/login/index'], false],
  [
    'opens the login page if the gateway refuses it',
    { failures: { '/api/user/getBaseInfo': 500 } },
    ['pages/login/index'],
    false,
  ],
  ['opens the login page if the token has expired', { tokenExpired: true }, ['pages/login/index'], false],
])('when a purchase needs the profile, %s', async (_, state, opened, hasProfile) => {
  sample.set(state)
  const user = useUserStore()
  user.accessToken = newToken()
  expect(user.isAuth('TAOBAO')).toBe(false)
  expect([await pagesAboveHome(), user.hasProfile]).toEqual([opened, hasProfile])
})

it.each([
  ['fails', () => Promise.reject(new RequestError({ errMsg: 'request:fail' }))],
  ['never ends', () => new Promise<never>(() => {})],
])('closes the login page after a login even if the request for the profile %s', async (_, answer) => {
  const user = useUserStore()
  await nav.switchTab('/pages/my/index')
  expect(await pagesAboveHome()).toEqual(['pages/login/index'])
  user.accessToken = newToken()
  vi.spyOn(user, 'awaitUserInfo').mockImplementation(answer)
  vi.useFakeTimers()
  const opening = nav.switchTab('/pages/my/index')
  await vi.advanceTimersByTimeAsync(8000)
  vi.useRealTimers()
  expect([await opening, await pagesAboveHome(), nav.topRoute()]).toEqual(['refused', [], 'pages/home/index'])
})

it('keeps the login page over the pages of an expired session until the profile shows whose they are', async () => {
  const user = useUserStore()
  user.$patch({ accessToken: newToken(), userInfo: { userId: '800001' } })
  await nav.push('/pages/my/order')
  user.logOut()
  expect(await pagesAboveHome()).toEqual(['pages/my/order', 'pages/login/index'])
  sample.set({ failures: { '/api/user/getBaseInfo': 500 } })
  await user.loginByPhone(form)
  expect([await pagesAboveHome(), user.accessToken]).toEqual([['pages/my/order', 'pages/login/index'], ''])
  sample.set({ failures: {}, user: { userId: '800002' } })
  await user.loginByPhone(form)
  expect([await pagesAboveHome(), nav.topRoute(), user.toPath]).toEqual([[], 'pages/my/index', null])
})

it('does not return to the pages for cancelling an account after a login', async () => {
  const user = useUserStore()
  user.$patch({
    accessToken: newToken(),
    userInfo: { userId: '1' },
    toPath: { url: 'pages/goods/share', query: {}, search: '' },
  })
  await nav.push('/pages/my/set/cancel-account-validate')
  user.logOut()
  expect(await pagesAboveHome()).toEqual(['pages/my/set/cancel-account-validate', 'pages/login/index'])
  expect(user.toPath).toBeNull()
})

it.each([
  ['goes back if the user has one', { userInfo: { userId: '1', mobile: '13800138000' }, pendingToken: 'token' }, []],
  ['opens the login page if no login is in progress', {}, ['pages/goods/detail', 'pages/login/index']],
  ['opens during a login', { pendingToken: 'token' }, ['pages/goods/detail', 'pages/login/bind-mobile']],
])('the page for binding a mobile number %s', async (_, user, opened) => {
  useUserStore().$patch(user)
  await nav.push('/pages/goods/detail')
  await nav.push('/pages/login/bind-mobile')
  expect(await pagesAboveHome()).toEqual(opened)
})
