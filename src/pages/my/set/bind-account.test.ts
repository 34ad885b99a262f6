import { expect, it, vi } from 'vitest'
import { getUserAccountChannelInfo } from '@/common/service/withdrawAccount'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'

const open = () => openPage('/pages/my/set/bind-account', {}, { signedIn: true })

it('offers to load again while it is not known what identity the user has', async () => {
  sample.set({ failures: { '/api/finUserAccount/getWithdrawConfig': 500 } })
  const screen = await open()
  await vi.waitFor(() => expect(screen.text()).toContain('加载失败'))
  expect(screen.find('form').exists()).toBe(false)
  sample.set({ failures: {} })
  await screen.get('button.van-button').trigger('click')
  await vi.waitFor(() => expect(screen.text()).toContain('绑定支付宝'))
})

it('gives a company its bank form, also when the old account is not known', async () => {
  sample.set({ identity: { identityType: 3 }, failures: { '/api/finUserAccountChannel/v2/getUserAccountChannelInfo': 500 } })
  const screen = await open()
  await vi.waitFor(() => expect(screen.text()).toContain('绑定银行卡'))
  expect(screen.text()).toContain('账户名称')
})

it('a corrected name that never reached the gateway doesn’t read as saved', async () => {
  sample.set({ withdrawConfig: { withdrawIdentityAuthEnable: 1 } })
  const screen = await open()
  await vi.waitFor(() => expect(screen.text()).toContain('绑定支付宝'))
  await screen.get('[name=realName]').setValue('李小栗')
  await screen.get('[name=smsCode]').setValue('123456')
  await screen.get('form').trigger('submit')
  sample.set({ failures: { '/api/finUserAccountChannel/v2/saveAccountChannel': { status: 502 } } })
  await vi.waitFor(() => screen.findAll('.bind-zfb-confirm-modal button')[1]!.trigger('click'))
  await vi.waitFor(() => expect(toastState.text).toBe('网络错误,请求超时'))
})

it('saves an Alipay account in the name that it shows, after a second look', async () => {
  sample.set({ identity: { identityType: 2, legalPersonName: '王板' } })
  const screen = await open()
  await vi.waitFor(() => expect(screen.text()).toContain('绑定支付宝'))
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

it('can’t be left while it saves: the withdrawal page would go on showing the former account', async () => {
  const screen = await openPage('/pages/my/withdraw', {}, { signedIn: true })
  await nav.push('/pages/my/set/bind-account')
  await vi.waitFor(() => expect(screen.text()).toContain('绑定支付宝'))
  await screen.get('[name=alipayAccount]').setValue('b@mail.com')
  await screen.get('[name=smsCode]').setValue('123456')
  await screen.get('form').trigger('submit')
  sample.set({ delay: 200 })
  await vi.waitFor(() => screen.findAll('.bind-zfb-confirm-modal button')[1]!.trigger('click'))
  await nav.userBack()
  await nav.userBack()
  expect(nav.topRoute()).toBe('pages/my/set/bind-account')
})
