import { expect, it, vi } from 'vitest'
import * as service from '@/common/service/account'
import { nav } from '@/router'
import { questions } from '@/router/dialog'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'

const open = async (security: service.AccountSecurityInfo) => {
  vi.spyOn(service, 'getAccountSecurityInfo').mockResolvedValue({ data: security } as never)
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  const screen = await openPage('/pages/my/set/safe', {}, { signedIn: true })
  await waitForText(screen, '138****8000')
  const tap = (text: string) =>
    screen
      .findAll('.van-cell')
      .find((cell) => cell.text().startsWith(text))!
      .trigger('click')
  return { screen, tap, push }
}

it.each([
  ['not submitted', { isCertified: 0, isAuthSubmitted: 0 }, '未认证', '/pages/my/set/identity-auth'],
  ['submitted', { isCertified: 0, isAuthSubmitted: 1 }, '未认证', '/pages/my/set/identity-detail'],
  ['certified', { isCertified: 1, isAuthSubmitted: 1 }, '已认证', '/pages/my/set/identity-detail'],
])('opens the right page if the identity is %s', async (_, identity, value, page) => {
  const { screen, tap, push } = await open({ wechatBind: 0, mobile: '13800138000', ...identity })
  expect(screen.text()).toContain(`认证&推广申请${value}`)
  await tap('认证')
  expect(push.mock.lastCall?.[0]).toBe(page)
})

it('binds WeChat, and after that only explains who can unbind it', async () => {
  const { screen, tap } = await open({ wechatBind: 0, mobile: '13800138000' })
  vi.mocked(service.getAccountSecurityInfo).mockResolvedValue({ data: { wechatBind: 1 } } as never)
  await tap('微信绑定')
  await waitForText(screen, '微信换绑已绑定')
  await tap('微信换绑')
  expect(questions.map(({ content }) => content)).toEqual(['暂不支持解绑，如需解绑，请联系客服'])
})
