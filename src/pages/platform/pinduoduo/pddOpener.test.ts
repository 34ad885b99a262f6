import { expect, it, vi } from 'vitest'
import { paths } from '@/common/service/paths'
import { handedOver } from '@/platform/standIns'
import { nav, pageStack } from '@/router'
import { toastState } from '@/router/toast'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'
import { waitForText } from '../../../../test/waitForText'

const routes = () => nav.pages().map(({ route }) => route)
const activity = '/pages/platform/pdd-channel-activity'

it('replaces itself with the activity’s web page once the user has authorised Pinduoduo', async () => {
  sample.set({ refusedPlatforms: ['PDD'] })
  await openPage('/pages/platform/pdd-yjfb', {}, { signedIn: true })
  await vi.waitFor(() => expect(routes()).toEqual(['pages/platform/pdd-yjfb', 'pages/full-screen/auth']))
  sample.set({ refusedPlatforms: [] })
  await nav.back()
  await useUserStore().getUserInfo()
  await vi.waitFor(() => expect(routes()).toEqual(['pages/webview/index']))
  expect(nav.pages()[0]!.query).toMatchObject({
    title: '拼多多佣金翻倍',
    url: expect.stringContaining('/sample/venue'),
  })
})

it('closes when the user returns from Pinduoduo’s app, and so shows the page below', async () => {
  await openPage('/pages/platform/custom', { id: 1 }, { signedIn: true })
  await nav.push(activity, { channelType: 5, directApp: 'TRUE' })
  await vi.waitFor(() => expect(handedOver.at(-1)).toMatch(/^pinduoduo:/))
  pageStack.top()!.events.show.emit()
  await vi.waitFor(() => expect(routes()).toEqual(['pages/platform/custom']))
})

it.each([
  [{}, '缺少活动参数'],
  [{ channelType: 63 }, '缺少置顶商品参数'],
])('sends no request for the incomplete query %j', async (query, text) => {
  const requests = vi.spyOn(globalThis, 'fetch')
  const screen = await openPage(activity, query)
  await waitForText(screen, text)
  expect([routes(), requests.mock.calls]).toEqual([['pages/platform/pdd-channel-activity'], []])
})

it('keeps showing the gateway’s message when the gateway refuses the link', async () => {
  sample.set({ failures: { [paths.fetchPddChannelActivityLink]: { code: 1004, hint: '活动已结束' } } })
  const screen = await openPage(activity, { channelType: 5 }, { signedIn: true })
  await waitForText(screen, '加载失败')
  expect(toastState.text).toBe('活动已结束')
})
