import { expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { useUserStore } from '@/store/modules/user'
import { newToken } from '../../../gateway/data/users'
import { sample } from '../../../gateway/state'
import { openPage } from '../../../test/openPage'

it.each<[string, showBindInviteCode: boolean, next: object, signedIn: boolean]>([
  ['to the page that the user wanted to open', false, { route: 'pages/my/order', query: { tab: '1' } }, true],
  ['to the invite code, without signing in yet', true, { route: 'pages/login/code' }, false],
])('binds the mobile number and continues %s', async (_where, showBindInviteCode, next, signedIn) => {
  sample.set({ needMobile: true, showBindInviteCode })
  const user = useUserStore()
  user.setToPath({ url: 'pages/my/order', query: { tab: '1' }, search: 'tab=1' })
  user.pendingToken = newToken()
  const token = user.pendingToken

  const screen = await openPage('/pages/login/bind-mobile')
  await screen.get('[name=smsCode]').setValue('123456')
  await screen.get('[name=mobile]').setValue('1380013')
  await screen.get('form').trigger('submit')
  expect(toastState.text).toBe('手机号码不正确')

  // The button ignores further taps for a second.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 1000)
  await screen.get('[name=mobile]').setValue('13800138000')
  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(nav.pages().at(-1)).toMatchObject(next))
  expect(user).toMatchObject(
    signedIn ? { accessToken: token, pendingToken: '' } : { accessToken: '', pendingToken: token },
  )
})
