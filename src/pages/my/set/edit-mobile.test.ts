import { expect, it, vi } from 'vitest'
import { handOverTicket } from '@/common/login/captcha'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'

vi.mock('@/pages/verification-code/index.vue', () => ({ default: { render: () => null } }))

const path = '/api/user/updateMobile'

it.each([
  ['was saved, even if the response is lost', { lostAnswers: [path] }, '手机号绑定成功', '13900139000'],
  [
    'was refused',
    { failures: { [path]: { status: 500, code: 1003, msg: '该手机号已被使用' } } },
    '该手机号已被使用',
    '',
  ],
])('tells the user that the new number %s', async (_, state, toastText, mobile) => {
  sample.set({ user: { mobile: '' } })
  const screen = await openPage('/pages/my/set/edit-mobile', {}, { signedIn: true })
  await waitForText(screen, '绑定手机号')
  await screen.get('[name=mobile]').setValue('+86 139 0013 9000')
  await screen.get('.sms-code-ask').trigger('click')
  await vi.waitFor(() => expect(nav.topRoute()).toBe('pages/verification-code/index'))
  handOverTicket('editMobileTwo', 'passed')
  await vi.waitFor(() => expect(toastState.text).toBe('验证码已发送'))
  await screen.get('[name=smsCode]').setValue('123456')
  sample.set({ user: {}, ...state })
  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(toastState.text).toBe(toastText))
  expect(useUserStore().userInfo.mobile).toBe(mobile)
})
