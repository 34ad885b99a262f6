import { expect, it, vi } from 'vitest'
import { getUserAccountChannelInfo } from '@/common/service/withdrawAccount'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'

const open = () => openPage('/pages/my/set/bind-account', {}, { signedIn: true })

it('shows a retry button instead of a form when the withdrawal settings failed to load', async () => {
  sample.set({ failures: { '/api/finUserAccount/getWithdrawConfig': 500 } })
  const screen = await open()
  await waitForText(screen, '加载失败')
  expect(screen.find('form').exists()).toBe(false)
  sample.set({ failures: {} })
  await screen.get('button.van-button').trigger('click')
  await waitForText(screen, '绑定支付宝')
})

it('shows the bank form to a company, even if the old account failed to load', async () => {
  sample.set({
    identity: { identityType: 3 },
    failures: { '/api/finUserAccountChannel/v2/getUserAccountChannelInfo': 500 },
  })
  const screen = await open()
  await waitForText(screen, '绑定银行卡')
  expect(screen.text()).toContain('账户名称')
})

it('does not report a corrected name as saved if it never reached the gateway', async () => {
  sample.set({ withdrawConfig: { withdrawIdentityAuthEnable: 1 } })
  const screen = await open()
  await waitForText(screen, '绑定支付宝')
  await screen.get('[name=realName]').setValue('李小栗')
  await screen.get('[name=smsCode]').setValue('123456')
  await screen.get('form').trigger('submit')
  sample.set({ failures: { '/api/finUserAccountChannel/v2/saveAccountChannel': { status: 502 } } })
  await vi.waitFor(() => screen.findAll('.bind-zfb-confirm-modal button')[1]!.trigger('click'))
  await vi.waitFor(() => expect(toastState.text).toBe('网络错误,请求超时'))
})

it('saves an Alipay account under the displayed name, after the user has confirmed it', async () => {
  sample.set({ identity: { identityType: 2, legalPersonName: '王板' } })
  const screen = await open()
  await waitForText(screen, '绑定支付宝')
  await screen.get('[name=alipayAccount]').setValue('a@mail.com')
  await screen.get('[name=smsCode]').setValue('123456')
  await screen.get('form').trigger('submit')
  const buttons = () => screen.findAll('.bind-zfb-confirm-modal button')
  await vi.waitFor(() => expect(buttons()).toHaveLength(2))
  expect((await getUserAccountChannelInfo()).data).toMatchObject({ withdrawTo: '13800138000' })
  await buttons()[1]!.trigger('click')
  await vi.waitFor(async () =>
    expect((await getUserAccountChannelInfo()).data).toMatchObject({ withdrawTo: 'a@mail.com', realName: '王板' }),
  )
})

it('can’t be left while it is saving, because the withdrawal page would still show the old account', async () => {
  const screen = await openPage('/pages/my/withdraw', {}, { signedIn: true })
  await nav.push('/pages/my/set/bind-account')
  await waitForText(screen, '绑定支付宝')
  await screen.get('[name=alipayAccount]').setValue('b@mail.com')
  await screen.get('[name=smsCode]').setValue('123456')
  await screen.get('form').trigger('submit')
  sample.set({ delay: 200 })
  await vi.waitFor(() => screen.findAll('.bind-zfb-confirm-modal button')[1]!.trigger('click'))
  await nav.userBack()
  await nav.userBack()
  expect(nav.topRoute()).toBe('pages/my/set/bind-account')
})
