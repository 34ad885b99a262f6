import { expect, it, vi } from 'vitest'
import { handedOver } from '@/platform/standIns'
import { nav, pageStack } from '@/router'
import { useUserStore } from '@/store/modules/user'
import { sample } from '../../../../gateway/state'
import { openPage } from '../../../../test/openPage'

const routes = () => nav.pages().map(({ route }) => route)
const activity = '/pages/platform/pdd-channel-activity'

it('the web page takes the place of the one that led to it, once the user has authorised Pinduoduo', async () => {
  sample.set({ refusedPlatforms: ['PDD'] })
  await openPage('/pages/platform/pdd-yjfb', {}, { signedIn: true })
  await vi.waitFor(() => expect(routes()).toEqual(['pages/platform/pdd-yjfb', 'pages/full-screen/auth']))
  sample.set({ refusedPlatforms: [] })
  await nav.back()
  await useUserStore().getUserInfo()
  await vi.waitFor(() => expect(routes()).toEqual(['pages/webview/index']))
  expect(nav.pages()[0]!.query).toMatchObject({ title: '拼多多佣金翻倍', url: expect.stringContaining('/sample/venue') })
})

it('who comes back from Pinduoduo’s app finds the page beneath', async () => {
  await openPage('/pages/platform/custom', { id: 1 }, { signedIn: true })
  await nav.push(activity, { channelType: 5, directApp: 'TRUE' })
  await vi.waitFor(() => expect(handedOver.at(-1)).toMatch(/^pinduoduo:/))
  pageStack.top()!.events.show.tell()
  await vi.waitFor(() => expect(routes()).toEqual(['pages/platform/custom']))
})

it.each([
  [{}, '缺少活动参数'],
  [{ channelType: 63 }, '缺少置顶商品参数'],
])('with the query %j it asks for nothing', async (query, text) => {
  const asked = vi.spyOn(globalThis, 'fetch')
  const screen = await openPage(activity, query)
  await vi.waitFor(() => expect(screen.text()).toContain(text))
  expect([routes(), asked.mock.calls]).toEqual([['pages/platform/pdd-channel-activity'], []])
})
