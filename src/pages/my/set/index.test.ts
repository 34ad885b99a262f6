import { expect, it, vi } from 'vitest'
import { toastState } from '@/router/toast'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { isSwitchedOn } from './accountSwitches'

const open = async () => {
  const screen = await openPage('/pages/my/set/index', {}, { signedIn: true })
  const tap = (text: string) =>
    screen
      .findAll('.van-cell, button')
      .filter((found) => found.text().startsWith(text))
      .at(-1)!
      .trigger('click')
  return { screen, tap }
}

it('moves a switch only after the gateway has accepted the change', async () => {
  const { screen } = await open()
  const orderPrivacy = screen.get('[aria-label=订单隐私]')
  const isOn = () => orderPrivacy.attributes('aria-checked')
  expect(isOn()).toBe('false')

  sample.set({ failures: { '/api/user/updateUserInfo': 1 } })
  await orderPrivacy.trigger('click')
  await vi.waitFor(() => expect(toastState.show).toBe(true))
  expect(isOn()).toBe('false')

  sample.set({ failures: {} })
  await vi.waitFor(async () => {
    await orderPrivacy.trigger('click')
    expect(isOn()).toBe('true')
  })
  await vi.waitFor(() => expect(useUserStore().userInfo.orderPrivacy).toBe(1))
})

it('saves a nickname of 1 to 20 characters, and a valid WeChat ID with its picture', async () => {
  const { screen, tap } = await open()
  await tap('昵称')
  const nickname = await vi.waitFor(() => screen.get('[name=nickname]'))
  for (const [typed, toastText] of [
    ['  ', '请填写您要改的昵称'],
    ['栗'.repeat(21), '请填写1-20位以内字符'],
    [' 栗栗 ', '昵称修改成功'],
  ] as const) {
    await nickname.setValue(typed)
    await screen.get('form:has([name=nickname])').trigger('submit')
    await vi.waitFor(() => expect(toastState.text).toBe(toastText))
  }
  await vi.waitFor(() => expect(useUserStore().userInfo.nickname).toBe('栗栗'))

  await tap('微信号')
  const wechatId = await vi.waitFor(() => screen.get('[name=wechatId]'))
  for (const [typed, toastText] of [
    ['   ', '请输入微信号'],
    ['lizi.6', '微信号必须是6-20位字符，可以是字母、数字、下划线或减号组合而成'],
    ['lizi-_6', '微信号保存成功'],
  ] as const) {
    await wechatId.setValue(typed)
    await screen.get('form:has([name=wechatId])').trigger('submit')
    await vi.waitFor(() => expect(toastState.text).toBe(toastText))
  }
  await vi.waitFor(() =>
    expect(useUserStore().userInfo).toMatchObject({ wechatId: 'lizi-_6', wechatImage: expect.stringMatching('lizi') }),
  )
})

it.each([
  [0, false],
  ['0', false],
  ['', false],
  [1, true],
  [undefined, true],
  [null, true],
])('returns whether a switch with the value %j is on: %s', (value, isOn) => expect(isSwitchedOn(value)).toBe(isOn))
