import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { handedOver, setStandIns, standIns } from '@/platform/standIns'
import { hideToast } from '@/router'
import { registerPopup } from '@/router/registerPopup'
import { toastState } from '@/router/toast'
import { sample } from '../../../../gateway/state'
import SkipInviteCodeModal from './skip-invite-code-modal.vue'

const open = (config: unknown) => {
  sample.set({ parameters: { 'app.login.inviteCode.skip.prompt': config } })
  const modal = mount(SkipInviteCodeModal, { global: { plugins: [registerPopup] }, attachTo: document.body })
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
  ['there is no configuration', ''],
  ['the configuration is not valid JSON', '{"show": true'],
  ['the prompts are switched off', { show: false, popups: [ask] }],
  ['the list of prompts is empty', { show: true, popups: [] }],
  ['no prompt has the key in `start`', { show: true, start: 'x', popups: [ask] }],
  ['the first prompt has no content', { show: true, popups: [{ title: '提醒' }, ask] }],
])('lets the user skip at once when %s', async (_case, config) => {
  const { answer, shown } = open(config)
  await vi.waitFor(() => expect(answer).toHaveBeenCalledWith(true))
  expect(shown()).toEqual([])
})

const sheet = { key: 'sheet', position: 'bottom', content: '先问问朋友', cancelText: '跳过', cancelAction: 'skip' }
it.each<[string, popups: object[], taps: string[], shownAtLast: string[], skips: boolean]>([
  ['closes when the user confirms', [ask], ['确认'], ['温馨提示确定吗？确认'], false],
  ['closes when the user taps the close icon of a sheet', [sheet], [''], ['提醒先问问朋友确认跳过'], false],
  [
    'closes when no prompt has the key of the action',
    [{ ...ask, confirmAction: 'x' }],
    ['确认'],
    ['温馨提示确定吗？确认'],
    false,
  ],
  [
    'replaces a prompt with the next one',
    [{ ...ask, confirmAction: 'sheet' }, sheet],
    ['确认', '跳过'],
    ['提醒先问问朋友确认跳过'],
    true,
  ],
  [
    'shows the next prompt on top of the first one',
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

it.each<[string, missingApps: string[], opened: string[], toastText: string]>([
  ['opens WeChat', [], ['weixin://'], ''],
  ['says that it is missing', ['*'], [], '未检测到微信，请打开微信粘贴发送'],
])('copies the text for WeChat, %s, and does not skip the code', async (_case, missingApps, opened, toastText) => {
  hideToast()
  toastState.text = ''
  setStandIns({ clipboard: '', missingApps })
  const { answer, tap } = open({
    show: true,
    popups: [{ content: '求邀请码', confirmText: '去微信', confirmAction: 'copyWechat' }],
  })
  await tap('去微信')
  await vi.waitFor(() => expect([handedOver, toastState.text]).toEqual([opened, toastText]))
  expect([standIns.clipboard, answer.mock.calls]).toEqual(['求邀请码', [[false]]])
})
