import { expect, it, vi } from 'vitest'
import { setForeground } from '@/router'
import { type Step, wechatLogin } from '../../../../../../gateway/data/wechatLogin'
import { sample } from '../../../../../../gateway/state'
import { openPage } from '../../../../../../test/openPage'
import { waitForText } from '../../../../../../test/waitForText'

/** Simulates a step on another phone. The user then returns to the app, which checks the login immediately. */
function onOtherPhone(step: Step) {
  wechatLogin().step = step
  setForeground(false)
  setForeground(true)
}

it.each([{ isRelayed: true }, { asksRegion: true }])('logs the device in: %o', async (cloudLogin) => {
  sample.set({ cloudDevice: { online: 0, wxNickname: '' }, cloudLogin })
  const screen = await openPage('/pages/my/cloud-billing/index', {}, { signedIn: true })
  const tap = (text: string) =>
    vi.waitFor(() =>
      screen
        .findAll('button, .van-cell')
        .find((element) => element.text() === text)!
        .trigger('click'),
    )
  await tap('登录微信')
  if (cloudLogin.asksRegion) {
    await tap('上海')
    await tap('确认')
  }
  const code = await vi.waitFor(() => screen.get('img[alt="登录二维码"]'))
  expect(code.attributes('src')).toMatch(/^data:image\/png;base64,iVBOR/)
  onOtherPhone('scanned')
  await vi.waitFor(() => expect(screen.get('.device-login').text()).toContain('栗子的小助手'))
  onOtherPhone('accepted')
  await waitForText(screen, '退出登录')
})
