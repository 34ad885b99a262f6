import { mount } from '@vue/test-utils'
import { beforeAll, expect, it, vi } from 'vitest'
import App from '@/App.vue'
import { tracker } from '@/common/tracking'
import { nav, type PagePath } from '@/router'
import type { Query } from '@/router/types'
import { followPages } from './everyPage'

vi.mock('@/router/pageFiles', () => ({ loadPage: async () => ({ template: '页' }), reloadWhenOutdated: () => {} }))

beforeAll(followPages)

it.each<[PagePath, Query, Query]>([
  ['/pages/login/code', { token: 'secret', skipBindInviteCode: '1' }, { skipBindInviteCode: '1' }],
  ['/pages/webview/alipay', { url: 'https://pay.example/?order=1', title: '支付宝充值' }, { title: '支付宝充值' }],
  ['/pages/webview/identity-auth', { url: 'https://check.example/?person=1' }, {}],
  ['/pages/webview/index', { url: 'https://a.example/?accessToken=secret' }, {}],
  ['/pages/webview/native', { url: 'https://a.example/?next=b%3Ftoken%3Dsecret' }, {}],
  ['/pages/convert-link/index', { link: '卡号 6222 密码 1234' }, {}],
  ['/pages/home/search', { keyword: '卡号 6222', key: 'tb' }, { key: 'tb' }],
  ['/pages/goods/detail', { id: '1' }, { id: '1' }],
])('reports one view of %s, without tokens, payment addresses and the texts of the user', async (path, query, reported) => {
  mount(App)
  tracker.events = []
  await nav.relaunch(path, query)
  await vi.waitFor(() => expect(tracker.events).toHaveLength(1))
  expect(tracker.events[0]?.properties).toEqual({ path: path.slice(1), query: reported })
})
