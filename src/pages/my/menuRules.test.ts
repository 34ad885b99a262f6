import { expect, it } from 'vitest'
import { settings } from '@/base/settings'
import type { BannerItem } from '@/common/service/banners'
import { sample } from '../../../gateway/state'
import { loadGiftMoneyMenuSwitch, shownMenus } from './menuRules'

const cooperation = encodeURIComponent(settings.cooperationUrl)

it.each<[string, BannerItem, object, BannerItem | undefined]>([
  ['hides gift money, recognised by its name', { name: '礼金推广' }, {}, undefined],
  [
    'hides gift money, recognised by its route',
    { name: '推广', data: { route: 'pages/platform/lj?id=1' } },
    {},
    undefined,
  ],
  ['shows gift money if it is switched on', { name: '礼金推广' }, { giftMoneyVisible: true }, { name: '礼金推广' }],
  ['shows 商学院 without myFlag', { name: '商学院' }, {}, { name: '商学院' }],
  ['hides 商学院 with myFlag', { name: '商学院' }, { myFlag: true }, undefined],
  [
    'renames the team entry with myFlag, even if its route has no leading slash and a query',
    { name: '我的团队', data: { route: ' pages/my/team/index?tab=1' } },
    { myFlag: true },
    { name: '我的好友', data: { route: ' pages/my/team/index?tab=1' } },
  ],
  [
    'replaces the web address in a route with myFlag, and keeps the other parameters',
    { name: '商务合作', data: { route: '/pages/webview/index?title=合作&url=https%3A%2F%2Fa.example&x=1' } },
    { myFlag: true },
    { name: '商务合作', data: { route: `/pages/webview/index?title=合作&url=${cooperation}&x=1` } },
  ],
  [
    'replaces the web address of a link with myFlag',
    { name: '企业介绍', data: { link_type: 0, url: 'https://a.example', route: '' } },
    { myFlag: true },
    { name: '企业介绍', data: { link_type: 0, url: settings.companyUrl, route: '' } },
  ],
])('%s', (_, item, flags, shown) => {
  expect(shownMenus([item], flags)).toEqual(shown ? [shown] : [])
})

it('shows gift money in one region only, and only if the setting is exactly true', async () => {
  expect([await loadGiftMoneyMenuSwitch(37), await loadGiftMoneyMenuSwitch(36)]).toEqual([true, false])
  sample.set({ parameters: { 'app.my.index.config': { show: 'true' } } })
  expect(await loadGiftMoneyMenuSwitch(37, true)).toBe(false)
  // If the setting can't be loaded, nothing changes. Otherwise the entry could disappear just as the user taps it.
  sample.set({ failures: { '/api/lzv/common/lzParam/getByKey': 500 } })
  expect([await loadGiftMoneyMenuSwitch(37, true), await loadGiftMoneyMenuSwitch(37, false)]).toEqual([true, false])
})
