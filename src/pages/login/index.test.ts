import { afterEach, expect, test, vi } from 'vitest'
import { forgetOneClickCheck } from '@/common/login/oneClickLogin'
import { RequestError } from '@/common/service/client'
import { setStandIns } from '@/platform/standIns'
import { nav, type PageRoute } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { openPage } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'

afterEach(() => {
  vi.restoreAllMocks()
  forgetOneClickCheck()
})

const openForm = async () => {
  const screen = await openPage('/pages/login/index')
  await vi.waitFor(() => expect(screen.find('[name=mobile]').exists()).toBe(true))
  return screen
}

test.each(['missing', 'fails'] as const)(
  'shows the SMS form when one-click login is unavailable (%s)',
  async (oneClick) => {
    setStandIns({ oneClick })
    const loginByUnion = vi.spyOn(useUserStore(), 'loginByUnion')
    await openForm()
    expect(loginByUnion).not.toHaveBeenCalled()
  },
)

test('starts the one-click login by itself, and shows the SMS form when the gateway refuses it', async () => {
  setStandIns({ oneClick: 'works' })
  const loginByUnion = vi
    .spyOn(useUserStore(), 'loginByUnion')
    .mockRejectedValue(new RequestError({ code: 1, msg: '账号异常' }))
  await openForm()
  expect(loginByUnion.mock.calls).toEqual([
    [{ channel: 4, accessToken: 'sample-one-click-token', openid: 'sample-openid', dcloudAppid: 'app.lizhou' }],
  ])
})

test('signs in only after the user has accepted the agreements, and keeps the form after a failure', async () => {
  const loginByPhone = vi
    .spyOn(useUserStore(), 'loginByPhone')
    .mockRejectedValue(new RequestError({ code: 1, msg: '验证码错误' }))
  const screen = await openForm()
  await screen.get('[name=mobile]').setValue('13800138000')
  await screen.get('[name=smsCode]').setValue('123456')
  await screen.get('form').trigger('submit')
  expect(loginByPhone).not.toHaveBeenCalled()
  await tapButton(screen, '同意')
  await vi.waitFor(() =>
    expect(loginByPhone.mock.calls).toEqual([
      [{ mobile: '13800138000', smsCode: '123456', smsSendType: 0, captchaVerifyParam: '' }],
    ]),
  )
  expect(screen.get<HTMLInputElement>('[name=mobile]').element.value).toBe('13800138000')
})

test.each<[string, PageRoute[], 'back' | 'switchTab']>([
  ['back to an open page', ['pages/home/index', 'pages/goods/detail'], 'back'],
  ['home instead of to a page that needs a login', ['pages/home/index', 'pages/my/order'], 'switchTab'],
  ['home when no other page is open', [], 'switchTab'],
])('the close icon and the back key go %s', async (_name, beneath, way) => {
  const screen = await openForm()
  const routes: PageRoute[] = [...beneath, 'pages/login/index']
  vi.spyOn(nav, 'pages').mockReturnValue(routes.map((route) => ({ key: route, route, query: {} })))
  const ways = {
    back: vi.spyOn(nav, 'back').mockResolvedValue('done'),
    switchTab: vi.spyOn(nav, 'switchTab').mockResolvedValue('done'),
  }
  for (const press of [() => screen.get('[aria-label=关闭]').trigger('click'), () => nav.userBack()]) {
    vi.clearAllMocks()
    await press()
    expect([ways.back.mock.calls.length, ways.switchTab.mock.calls]).toEqual(
      way === 'back' ? [1, []] : [0, [['/pages/home/index', { checkLeave: true }]]],
    )
  }
})
