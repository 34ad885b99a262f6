import { expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import { settings } from '@/base/settings'
import { nav, rpx } from '@/router'
import {
  type FloatIconConfig,
  filterFloatIconsForRoute,
  floatIconStyle,
  parseFloatIconConfig,
  smallPicture,
} from './floatIcon'
import { onFloatIconClick } from './onFloatIconClick'

const home = 'pages/home/index'
const picture = 'https://pictures.example/a.gif'
const iconsOf = (configs: (FloatIconConfig | null)[], route = home) =>
  filterFloatIconsForRoute(parseFloatIconConfig(configs), route)
const styleOf = (css: unknown) => floatIconStyle(iconsOf([{ pagePath: home, iconUrl: picture, css }])[0]!.place)
const defaultStyle = floatIconStyle({})

it('finds the icons of a page in every form of the setting', () => {
  const shown = { page: '/pages/home/index?from=1', icon: picture }
  const list = [
    shown,
    null,
    { ...shown, status: 0 },
    { ...shown, status: '1', id: 7 },
    { ...shown, page: 'pages/my/index' },
    { page: home },
  ]
  const ids = (data: unknown, route = home) =>
    filterFloatIconsForRoute(parseFloatIconConfig(data), route).map(({ id }) => id)
  for (const data of [list, { paramValue: JSON.stringify({ icons: list }) }, JSON.stringify({ list })]) {
    expect(ids(data)).toEqual([`${home}_0`, '7'])
  }
  expect(ids(list, 'pages/my/index')).toEqual(['pages/my/index_3'])
  for (const data of [{ status: 0, paramValue: JSON.stringify(list) }, 'no JSON', null, 5])
    expect(ids(data)).toEqual([])
  expect(ids([{ page: 'pages/moment/index', icon: picture }], 'pages/moment/index')).toEqual([])
})

it('uses the configured position and size, and ignores all other styles', () => {
  expect(styleOf('left: 30px; width: 50%; background: url(https://a.example); position: fixed')).toEqual({
    width: defaultStyle.width,
    height: defaultStyle.height,
    left: '30px',
    bottom: defaultStyle.bottom,
  })
  expect(styleOf({ top: 12, right: '10rpx', height: '1px; color: red' })).toEqual({
    width: defaultStyle.width,
    height: defaultStyle.height,
    right: expect.stringContaining(rpx(10)),
    top: '12px',
  })
  const icon = { pagePath: home, iconUrl: picture }
  const heights = iconsOf([icon, { ...icon, css: 'top: 9px' }, icon]).map(({ place }) => place.bottom)
  expect(heights).toEqual([rpx(280), undefined, rpx(552)])
})

it.each([
  [`${settings.imageHost}/a.png`, `${settings.imageHost}/a.png?x-oss-process=image/resize,w_200`],
  [`${settings.imageHost}/a.png?b=1`, `${settings.imageHost}/a.png?b=1&x-oss-process=image/resize,w_200`],
  [`${settings.imageHost}/a.png?x-oss-process=style/a`, `${settings.imageHost}/a.png?x-oss-process=style/a`],
  [picture, picture],
])('loads the picture %s as %s', (url, loaded) => {
  expect(smallPicture(url)).toBe(loaded)
})

it.each<[FloatIconConfig, string]>([
  [
    { jumpFunction: 'no JSON', functionId: 1, functionType: '0', jumpPath: '/pages/video/index' },
    'pages/platform/cjbt',
  ],
  [{ jumpType: 2, params: 5, jumpPath: '/pages/video/index' }, 'pages/home/custom-page'],
  [
    { type: '', jumpType: '', functionType: '', jumpPath: '', linkUrl: 'pages/goods/detail?id=1' },
    'pages/goods/detail',
  ],
])('with the setting %j, a tap opens %s', async (config, route) => {
  connectSession()
  await nav.relaunch('/pages/home/index')
  const [icon] = iconsOf([{ pagePath: home, iconUrl: picture, ...config }])
  await onFloatIconClick(icon!)
  await vi.waitFor(() => expect(nav.topRoute()).toBe(route))
})
