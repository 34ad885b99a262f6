import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { registerGlobalComponents } from '@/components/global'
import { PAGE } from '@/router/pageHooks'
import { registerPopup } from '@/router/registerPopup'
import { toastState } from '@/router/toast'
import { sentByWechat } from '../../../../gateway/data/cloudBilling'
import { signIn } from '../../../../test/openPage'
import { tapButton } from '../../../../test/tapButton'
import MaterialGroup from './material-group.vue'

const list = [
  { type: 1, content: '第一条\n好价' },
  { type: 2, content: 'https://example.com/2.png' },
  { type: 1, content: '第三条' },
]

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] })
  connectSession()
  signIn()
})
afterEach(() => {
  vi.useRealTimers()
})

it('sends the ticked materials in the order of the list, and unticks all when another list loads', async () => {
  const screen = mount(MaterialGroup, {
    attachTo: document.body,
    props: { list, info: {} },
    global: {
      plugins: [registerGlobalComponents, registerPopup],
      provide: { [PAGE as symbol]: { key: 'detail' } },
    },
  })
  const tick = (place: number) => screen.findAll('[role=checkbox]')[place - 1]!.trigger('click')
  const openGroups = async () => {
    vi.setSystemTime(Date.now() + 2000)
    await tapButton(screen, '一键发群')
    await vi.waitFor(() => expect(screen.get('.check-group-popup').isVisible()).toBe(true))
  }
  const waitForToast = (text: string) => vi.waitFor(() => expect(toastState.text).toBe(text))

  await tick(3)
  await tick(1)
  await openGroups()
  await tapButton(screen, '确认')
  await waitForToast('请选择目标群')
  await screen.get('[role=radio]').trigger('click')
  await tapButton(screen, '确认')
  await waitForToast('发送成功')
  const third = { messageType: 0, content: '第三条' }
  expect(sentByWechat()).toEqual([
    { targetChartRoomId: '49000@chatroom', content: [{ messageType: 0, content: '第一条\n好价' }, third] },
  ])

  // The ticks stay when the same list loads again.
  await tick(3)
  await screen.setProps({ list: structuredClone(list) })
  await openGroups()
  await tapButton(screen, '确认')
  await vi.waitFor(() => expect(sentByWechat()).toHaveLength(2))
  expect(sentByWechat()[1]!.content).toEqual([third])

  await tick(2)
  await screen.setProps({ list: list.toReversed() })
  await openGroups()
  await tapButton(screen, '确认')
  await waitForToast('请选择要发送的素材')
  expect(sentByWechat()).toHaveLength(2)
})
