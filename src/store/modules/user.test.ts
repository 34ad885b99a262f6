import { beforeEach, describe, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { type AppEvents, bus } from '@/base/bus'
import { RequestError } from '@/common/service/client'
import * as service from '@/common/service/login'
import { nav } from '@/router'
import { maskedLoading } from '@/router/loading'
import { newToken } from '../../../gateway/data/users'
import { sample } from '../../../gateway/state'
import { useUserStore } from './user'

vi.mock('@/router/pageFiles', () => ({ loadPage: async () => () => null, reloadWhenOutdated: () => {} }))

const routes = () => nav.pages().map((page) => page.route)
const target = (url: string, query: Record<string, string> = {}) => ({ url, query, search: '' })
const form = { mobile: '13800138000', smsCode: '123456' }

beforeEach(async () => {
  vi.restoreAllMocks()
  vi.useRealTimers()
  sample.reset()
  connectSession()
  await nav.relaunch('/pages/home/index')
})

describe('login', () => {
  it('signs in by phone before the invite code is entered', async () => {
    sample.set({ showBindInviteCode: true })
    const user = useUserStore()
    await nav.push('/pages/login/index')
    await user.loginByPhone(form)
    expect(user.hasProfile).toBe(true)
    await vi.waitFor(() =>
      expect(nav.pages()).toMatchObject([{}, {}, { route: 'pages/login/code', query: { skipBindInviteCode: '1' } }]),
    )
    await user.bindInviteCode({ inviteCode: 'LZ7001' })
    expect(user.getUserPhone).toBe(form.mobile)
    await vi.waitFor(() => expect(routes()).toEqual(['pages/my/index']))
  })

  it('signs in by WeChat only after the last step, and keeps the token out of page queries', async () => {
    sample.set({ needMobile: true, showBindInviteCode: true })
    const user = useUserStore()
    await nav.push('/pages/login/index')
    await user.loginByUnion({ channel: 0, code: 'wechat' })
    await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/login/bind-mobile'))
    await user.unionBindMobile(form)
    await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/login/code'))
    expect(user.isLogin).toBe(false)
    const token = user.pendingToken
    expect(JSON.stringify(nav.pages())).not.toContain(token)
    await user.skipBindInviteCode()
    expect(user).toMatchObject({ accessToken: token, pendingToken: '', getUserPhone: form.mobile })
    await vi.waitFor(() => expect(routes()).toEqual(['pages/my/index']))
  })

  it('changes nothing when the request fails', async () => {
    sample.set({ failures: { '/api/user/login': 1001 } })
    const user = useUserStore()
    await expect(user.loginByPhone(form)).rejects.toMatchObject({ code: 1001 })
    expect(user.isLogin).toBe(false)
    expect(routes()).toEqual(['pages/home/index'])
  })

  it('opens no page when the user has left the login page', async () => {
    sample.set({ needMobile: true })
    await nav.push('/pages/goods/detail')
    await nav.push('/pages/login/index')
    const login = useUserStore().loginByUnion({ channel: 0, code: 'wechat' })
    await nav.back()
    await login
    await nav.settled()
    expect(routes()).toEqual(['pages/home/index', 'pages/goods/detail'])
  })

  it('returns to the page that is still open beneath the login pages', async () => {
    await nav.push('/pages/goods/detail', { id: 1 })
    const opened = nav.pages()
    await nav.push('/pages/login/index')
    await nav.push('/pages/login/code')
    const user = useUserStore()
    user.setToPath(target('pages/goods/detail', { id: '1' }))
    user.afterLogin({})
    await vi.waitFor(() => expect(nav.pages()).toEqual(opened))
  })

  it.each([
    [
      'opens the page that the user wanted',
      target('pages/goods/detail', { id: '50%&', platform: 'JD' }),
      ['pages/goods/detail'],
    ],
    ['switches to the tab that the user wanted', target('pages/life/index'), []],
  ])('%s, even if only the login page is open', async (_, wanted, over) => {
    await nav.relaunch('/pages/login/index')
    const user = useUserStore()
    user.setToPath(wanted)
    user.afterLogin({})
    await vi.waitFor(() => expect(nav.pages().at(-1)).toMatchObject({ route: wanted.url, query: wanted.query }))
    expect(routes()).toEqual([over.length ? 'pages/home/index' : wanted.url, ...over])
  })
})

describe('session events', () => {
  const heard: [keyof AppEvents, unknown, string][] = []
  for (const event of ['session:started', 'session:ending', 'session:ended', 'session:settled'] as const) {
    bus.on(event, (payload?: unknown) => heard.push([event, payload, useUserStore().accessToken]))
  }
  beforeEach(() => {
    heard.length = 0
    vi.useFakeTimers()
  })

  it('emits session:settled 300 ms after a login', () => {
    useUserStore().setUserToken('new')
    vi.advanceTimersByTime(299)
    expect(heard).toEqual([['session:started', undefined, 'new']])
    vi.advanceTimersByTime(1)
    expect(heard[1]).toEqual(['session:settled', { signedIn: true }, 'new'])
  })

  it('opens the home tab when the user signs out, and sends the logout request with their token', async () => {
    const user = useUserStore()
    user.$patch({ accessToken: 'old', userInfo: { userId: '1' }, individualInfo: { wechatId: 'inviter' } })
    await nav.push('/pages/my/set/index')
    const request = vi.spyOn(globalThis, 'fetch')
    user.logOut(true)
    await vi.advanceTimersByTimeAsync(0)
    expect(user.$state).toEqual(
      expect.objectContaining({ accessToken: '', userInfo: {}, individualInfo: {}, logoutInProgress: false }),
    )
    expect(request.mock.lastCall![1]!.headers).toMatchObject({ accessToken: 'old' })
    await vi.advanceTimersByTimeAsync(300)
    expect(routes()).toEqual(['pages/home/index'])
    expect(heard).toEqual([
      ['session:ending', { serverSide: true }, 'old'],
      ['session:ended', { serverSide: true }, ''],
      ['session:settled', { signedIn: false }, ''],
    ])
  })
})

it.each([
  [1, true],
  [2, false],
])('stays signed in when the profile request fails (failures: %i)', async (times, hasProfile) => {
  const user = useUserStore()
  const read = vi.spyOn(service, 'getBaseInfo')
  for (let lost = 0; lost < times; lost++) read.mockRejectedValueOnce(new RequestError({ errMsg: 'request:fail' }))
  await user.loginByPhone(form)
  expect(user).toMatchObject({ isLogin: true, hasProfile })
})

describe('an expired session', () => {
  it('signs out at most once in 800 ms, and opens a single login page', async () => {
    vi.useFakeTimers()
    const user = useUserStore()
    const signOut = async (wait: number) => {
      user.accessToken = 'old'
      user.logOut()
      await vi.advanceTimersByTimeAsync(wait)
      return user.accessToken
    }
    expect(await signOut(500)).toBe('')
    expect(await signOut(400)).toBe('old')
    expect(await signOut(0)).toBe('')
    expect(routes()).toEqual(['pages/home/index', 'pages/login/index'])
  })

  const other = { user: { userId: '800002' } }
  it.each<[string, object, boolean, string[]]>([
    ['keeps the open pages when the same user signs in again', {}, true, ['pages/home/index', 'pages/my/order']],
    ['closes the open pages when another user signs in', other, false, ['pages/my/index']],
    [
      'closes the open pages when another user signs in who still has to enter an invite code',
      { ...other, showBindInviteCode: true },
      false,
      ['pages/my/index', 'pages/login/code'],
    ],
  ])('%s', async (_, state, isSame, open) => {
    const user = useUserStore()
    await user.loginByPhone(form)
    await nav.push('/pages/my/order', { orderId: 'first' })
    const left = nav.pages()
    user.logOut()
    await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/login/index'))
    user.setToPath(target('pages/my/order', { orderId: 'first' }))
    sample.set(state)
    await user.loginByPhone(form)
    await vi.waitFor(() => expect(routes()).toEqual(open))
    expect(nav.pages().some(({ key }) => left.some((page) => page.key === key))).toBe(isSame)
    expect([user.toPath === null, maskedLoading()]).toEqual([!isSame, undefined])
  })

  const lost = () => Promise.reject(new RequestError({ errMsg: 'request:fail' }))
  const goesBack = async () => {
    await nav.userBack()
    return lost()
  }
  it.each([
    ['when one profile request fails', [lost], true],
    ['for the next login when two profile requests fail', [lost, lost], false],
    ['for the next login when the user stops waiting for the profile', [goesBack], false],
  ])('keeps the open pages %s', async (_, answers, isSignedIn) => {
    const user = useUserStore()
    await user.loginByPhone(form)
    await nav.push('/pages/my/order')
    const left = nav.topKey()
    user.logOut()
    await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/login/index'))
    user.setToPath(target('pages/my/order'))
    const read = vi.spyOn(service, 'getBaseInfo')
    for (const answer of answers) read.mockImplementationOnce(answer)
    await user.loginByPhone(form)
    expect([user.isLogin, maskedLoading()]).toEqual([isSignedIn, undefined])
    if (!isSignedIn) {
      expect(routes()).toEqual(['pages/home/index', 'pages/my/order', 'pages/login/index'])
      // Another attempt, without a token, would follow after half a second.
      await new Promise((done) => setTimeout(done, 600))
      expect(read).toHaveBeenCalledTimes(answers.length)
      await user.loginByPhone(form)
    }
    await vi.waitFor(() => expect(nav.topKey()).toBe(left))
  })

  it('keeps the current profile when a response contains none', async () => {
    const user = useUserStore()
    await user.loginByPhone(form)
    const { userInfo } = user
    vi.spyOn(globalThis, 'fetch').mockResolvedValue(Response.json({ error: { code: 0 } }))
    await expect(user.getUserInfo()).rejects.toHaveProperty('errMsg')
    expect(user.userInfo).toEqual(userInfo)
  })

  it('gives all callers the profile of the latest request when responses arrive in another order', async () => {
    const user = useUserStore()
    user.accessToken = newToken()
    const answers: ((taobaoAuth: number) => void)[] = []
    vi.spyOn(globalThis, 'fetch').mockImplementation(
      () =>
        new Promise((answer) => {
          answers.push((taobaoAuth) => answer(Response.json({ error: { code: 0 }, data: { userId: '1', taobaoAuth } })))
        }),
    )
    const before = user.getUserInfo()
    const after = user.getUserInfo()
    const waiting = user.awaitUserInfo()
    await vi.waitFor(() => expect(answers).toHaveLength(2))
    answers[1]!(1)
    await after
    answers[0]!(0)
    expect([(await before).taobaoAuth, (await waiting).taobaoAuth, user.userInfo.taobaoAuth]).toEqual([1, 1, 1])
  })

  it('does not store a profile that arrives after the logout', async () => {
    const user = useUserStore()
    user.accessToken = newToken()
    const late = user.getUserInfo()
    user.logOut()
    expect(await late).toHaveProperty('userId')
    expect(user.userInfo).toEqual({})
  })
})

describe('isAuth', () => {
  it.each<[string, object, boolean, boolean, string[]]>([
    ['JD', { userId: '1', jdAuth: 0 }, false, false, ['pages/full-screen/auth']],
    ['JD', { userId: '1', jdAuth: 0 }, true, false, []],
    ['JD', { userId: '1', jdAuth: null }, false, true, []],
    ['VIP', { userId: '', vip: 1 }, false, true, []],
    ['TIANMAO', { userId: '1', taobaoAuth: 0 }, false, true, []],
    ['PDD', {}, true, false, ['pages/login/index']],
  ])(
    'checks %s for the profile %o with silent = %s: returns %s and opens %o',
    async (platform, userInfo, silent, answer, opened) => {
      const user = useUserStore()
      user.setUserInfo(userInfo)
      // Several lists of a page may check this at the same time.
      expect([1, 2, 3].map(() => user.isAuth(platform, silent))).toEqual([answer, answer, answer])
      await nav.settled()
      expect(routes()).toEqual(['pages/home/index', ...opened])
    },
  )
})
