import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { handedOver, setStandIns, standIns } from '@/platform/standIns'
import { hideToast } from '@/router'
import { registerOverlays } from '@/router/overlays'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import SkipInviteCodeModal from './skip-invite-code-modal.vue'

const open = (config: unknown) => {
  sample.set({ parameters: { 'app.login.inviteCode.skip.prompt': config } })
  const modal = mount(SkipInviteCodeModal, { global: { plugins: [registerOverlays] }, attachTo: document.body })
  const shown = () => modal.findAll('.van-popup').filter((popup) => popup.isVisible())
  const answer = vi.fn()
  void modal.vm.confirm().then(answer)
  const tap = async (text: string) => {
    await vi.waitFor(() => expect(shown().length).toBeGreaterThan(0))
    const button = shown()
      .flatMap((popup) => popup.findAll('button, .van-popup__close-icon'))
      .find((found) => found.text() === text)
    await button!.trigger('click')
  }
  return { shown, answer, tap }
}

const ask = { content: '确定吗？' }

it.each<[string, config: unknown]>([
  ['without a configuration', ''],
  ['with one that is no JSON', '{"show": true'],
  ['switched off', { show: false, popups: [ask] }],
  ['without prompts', { show: true, popups: [] }],
  ['where the start names no prompt', { show: true, start: 'x', popups: [ask] }],
  ['where the first prompt says nothing', { show: true, popups: [{ title: '提醒' }, ask] }],
])('%s the user skips at once', async (_case, config) => {
  const { answer, shown } = open(config)
  await vi.waitFor(() => expect(answer).toHaveBeenCalledWith(true))
  expect(shown()).toEqual([])
})

const sheet = { key: 'sheet', position: 'bottom', content: '先问问朋友', cancelText: '跳过', cancelAction: 'skip' }
it.each<[string, popups: object[], taps: string[], shownAtLast: string[], skips: boolean]>([
  ['confirming closes', [ask], ['确认'], ['温馨提示确定吗？确认'], false],
  ['the icon of a sheet closes', [sheet], [''], ['提醒先问问朋友确认跳过'], false],
  ['a key that no prompt has closes', [{ ...ask, confirmAction: 'x' }], ['确认'], ['温馨提示确定吗？确认'], false],
  ['the next prompt takes its place', [{ ...ask, confirmAction: 'sheet' }, sheet], ['确认', '跳过'], ['提醒先问问朋友确认跳过'], true],
  [
    'the next prompt lies over it',
    [
      { ...ask, confirmAction: 'sheet' },
      { ...sheet, stack: true },
    ],
    ['确认', '跳过'],
    ['温馨提示确定吗？确认', '提醒先问问朋友确认跳过'],
    true,
  ],
])('%s', async (_case, popups, taps, shownAtLast, skips) => {
  const { answer, shown, tap } = open({ show: true, popups })
  for (const text of taps.slice(0, -1)) await tap(text)
  await vi.waitFor(() => expect(shown().map((popup) => popup.text().replace(/\s/g, ''))).toEqual(shownAtLast))
  expect(answer).not.toHaveBeenCalled()
  await tap(taps.at(-1)!)
  await vi.waitFor(() => expect(answer.mock.calls).toEqual([[skips]]))
  await vi.waitFor(() => expect(shown()).toEqual([]))
})

it.each<[string, missingApps: string[], opened: string[], told: string]>([
  ['opens WeChat', [], ['weixin://'], ''],
  ['tells that there is none', ['*'], [], '未检测到微信，请打开微信粘贴发送'],
])('copying the text for WeChat %s, and skips nothing', async (_case, missingApps, opened, told) => {
  hideToast()
  toastState.text = ''
  setStandIns({ clipboard: '', missingApps })
  const { answer, tap } = open({ show: true, popups: [{ content: '求邀请码', confirmText: '去微信', confirmAction: 'copyWechat' }] })
  await tap('去微信')
  await vi.waitFor(() => expect([handedOver, toastState.text]).toEqual([opened, told]))
  expect([standIns.clipboard, answer.mock.calls]).toEqual(['求邀请码', [[false]]])
})
