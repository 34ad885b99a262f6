import { expect, it } from 'vitest'
import { settings } from '@/base/settings'
import type { BannerItem } from '@/common/service/banners'
import { sample } from '../../../gateway/state'
import { columnsOf, loadGiftMoneyMenuSwitch, shownMenus } from './menuRules'

const cooperation = encodeURIComponent(settings.cooperationUrl)

it.each<[string, BannerItem, object, BannerItem | undefined]>([
  ['gift money by its name', { name: '礼金推广' }, {}, undefined],
  ['gift money by its route', { name: '推广', data: { route: 'pages/platform/lj?id=1' } }, {}, undefined],
  ['gift money, switched on', { name: '礼金推广' }, { giftMoneyVisible: true }, { name: '礼金推广' }],
  ['a name that is told to everybody', { name: '商学院' }, {}, { name: '商学院' }],
  ['a name that is hidden', { name: '商学院' }, { myFlag: true }, undefined],
  [
    'the team, without a slash and with a query',
    { name: '我的团队', data: { route: ' pages/my/team/index?tab=1' } },
    { myFlag: true },
    { name: '我的好友', data: { route: ' pages/my/team/index?tab=1' } },
  ],
  [
    'another web page in a route, the other parameters kept',
    { name: '商务合作', data: { route: '/pages/webview/index?title=合作&url=https%3A%2F%2Fa.example&x=1' } },
    { myFlag: true },
    { name: '商务合作', data: { route: `/pages/webview/index?title=合作&url=${cooperation}&x=1` } },
  ],
  [
    'another web page as a link',
    { name: '企业介绍', data: { link_type: 0, url: 'https://a.example', route: '' } },
    { myFlag: true },
    { name: '企业介绍', data: { link_type: 0, url: settings.companyUrl, route: '' } },
  ],
])('a menu entry: %s', (_, item, flags, shown) => {
  expect(shownMenus([item], flags)).toEqual(shown ? [shown] : [])
})

it('gift money shows in one region, and only where the setting is exactly true', async () => {
  expect([await loadGiftMoneyMenuSwitch(37), await loadGiftMoneyMenuSwitch(36)]).toEqual([true, false])
  sample.set({ parameters: { 'app.my.index.config': { show: 'true' } } })
  expect(await loadGiftMoneyMenuSwitch(37, true)).toBe(false)
  // Else a lost answer would take the entry away from under a finger.
  sample.set({ failures: { '/api/lzv/common/lzParam/getByKey': 500 } })
  expect([await loadGiftMoneyMenuSwitch(37, true), await loadGiftMoneyMenuSwitch(37, false)]).toEqual([true, false])
})

it.each([
  [5, 5],
  ['3.9', 3],
  ['0', 4],
  [undefined, 4],
  ['many', 4],
])('a region with speed %j has %i columns', (speed, columns) => {
  expect(columnsOf([{ speed: speed as number }], 4)).toBe(columns)
})
