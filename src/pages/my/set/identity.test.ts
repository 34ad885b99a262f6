import { expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { identityRecords } from '../../../../gateway/data/identity'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import { waitForText } from '../../../../test/waitForText'
import { idCardProblem, submissionOf } from './identity'

const number = '330101199003070011'

it('accepts only valid resident ID numbers of 18 characters', () => {
  expect([number, '33010119900307001X'].map(idCardProblem)).toEqual([undefined, undefined])
  const wrong = ['33010119900307001', '330101199013070011', '330101900307001', `${number}1`, '33010119900307001A']
  expect(wrong.map(idCardProblem)).toEqual(wrong.map(() => '请输入正确的身份证号'))
})

it('sends only the fields of the chosen identity type', () => {
  const person = { realName: '李栗', idCardNo: number }
  const documents = { businessLicenseList: ['/1'], legalPersonIdCardFrontImg: '/2', legalPersonIdCardBackImg: '/3' }
  const company = {
    companyName: '栗公司',
    creditCode: '91',
    legalPersonName: '王板',
    legalPersonIdCard: number,
    ...documents,
  }
  expect(submissionOf({ identityType: 1, ...person, ...company })).toEqual({
    supportYzh: true,
    identityType: 1,
    ...person,
  })
  expect(submissionOf({ identityType: 3, ...person, ...company })).toEqual({
    supportYzh: true,
    identityType: 3,
    ...company,
  })
})

it.each([
  ['with an external check', {}, '《个人认证协议》', 'pages/webview/identity-auth'],
  [
    'without an external check or a special agreement',
    { yzh_withdraw_enable: '0' },
    '《认证服务协议》',
    'pages/my/set/identity-detail',
  ],
])('submits the identity of a person %s', async (_, parameters, agreement, next) => {
  sample.set({ parameters })
  const screen = await openPage('/pages/my/set/identity-auth', {}, { signedIn: true })
  await waitForText(screen, agreement)
  await screen.get('[name=realName]').setValue('李栗')
  await screen.get('[name=idCardNo]').setValue(number)
  const before = identityRecords().length

  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(toastState.text).toBe(`请先阅读并同意${agreement}`))
  expect(identityRecords()).toHaveLength(before)

  await screen.get('[role=checkbox]').trigger('click')
  await screen.get('form').trigger('submit')
  await vi.waitFor(() => expect(nav.topRoute()).toBe(next))
  expect(identityRecords()).toHaveLength(before + 1)
})

it('asks for consent again when another identity type has another agreement', async () => {
  const screen = await openPage('/pages/my/set/identity-auth', {}, { signedIn: true })
  await waitForText(screen, '《个人认证协议》')
  await screen.get('[role=checkbox]').trigger('click')
  expect(screen.get('[role=checkbox]').attributes('aria-checked')).toBe('true')
  await tapButton(screen, '企业')
  expect(screen.text()).toContain('《企业认证协议》')
  expect(screen.get('[role=checkbox]').attributes('aria-checked')).toBe('false')
})
