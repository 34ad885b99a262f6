import { beforeEach, expect, it, vi } from 'vitest'
import { connectSession } from '@/app/session'
import type { JumpAction } from '@/base/jumpAction'
import { settings } from '@/base/settings'
import { buildQuery } from '@/base/urls'
import { handedOver, resetStandIns, setStandIns } from '@/platform/standIns'
import { hideToast, nav } from '@/router'
import { toastState } from '@/router/toast'
import { useUserStore } from '@/store/modules/user'
import { useVidozaroStore } from '@/store/modules/vidozaro'
import { newToken } from '../../../gateway/data/users'
import { jumpByType } from './jumpByType'

/** The pages that the jump has opened. `outcome` adds other apps and the toast. */
const reached: string[] = []
const outcome = () => [...reached, ...handedOver, ...(toastState.show ? [toastState.text] : [])]

beforeEach(() => {
  reached.length = 0
  resetStandIns()
  hideToast()
  connectSession()
  useUserStore().$patch({ accessToken: newToken(), userInfo: { userId: '1', taobaoAuth: 1, pddAuth: 1, jdAuth: 0 } })
  useVidozaroStore().kzCode = 'abc'
  const note = async (path: string, query = {}) => {
    reached.push([path.replace('/pages/', ''), buildQuery(query)].filter(Boolean).join('?'))
    return 'done' as const
  }
  vi.spyOn(nav, 'push').mockImplementation(note)
  vi.spyOn(nav, 'switchTab').mockImplementation((path) => note(path))
})

const route = (text: string): JumpAction => ({ type: 0, data: { route: text } })
const link = (link_type: number, url: string, more: JumpAction = {}): JumpAction => ({
  type: 4,
  name: '会场',
  data: { link_type, url, appOriginId: 'gh_1' },
  ...more,
})
const campaign = (marketingType: number | string): JumpAction => ({ type: 3, data: { marketingType, activityId: 7 } })
const activity: JumpAction = { type: 1, params: 3, isOpenApp: true }

const web = 'https://a.example/x?b=1&c=%25'
const webPage = (url: string, title = '会场', host = 'index') => `webview/${host}?${buildQuery({ url, title })}`
const sample = (path: string) => location.origin + path
const venue = (title: string) => sample(`/sample/venue?title=${encodeURIComponent(title)}`)
const askJd = 'full-screen/auth?platform=JD'

it.each<[string, JumpAction, ...outcome: string[]]>([
  [
    'a route whose type is text',
    { type: '0', data: { route: 'pages/goods/detail?id=1&q=%E4%BD%A0' } },
    'goods/detail?id=1&q=%E4%BD%A0',
  ],
  ['a tab', route('/pages/life/index'), 'life/index'],
  ['a route that needs JD, which is not authorised', route('pages/goods/detail?id=1&needAuth=JD'), askJd],
  [
    'a route that needs Pinduoduo, which is authorised',
    route('pages/goods/detail?needAuth=PDD'),
    'goods/detail?needAuth=PDD',
  ],
  [
    'a route to a web page that needs JD',
    route(`/pages/webview/index?url=${encodeURIComponent('https://a.example/?needAuth=JD')}`),
    askJd,
  ],
  ['a blank route', route(' ')],
  [
    'a route that ends in a slash',
    route('/pages/goods/detail/?id=1&url=a/'),
    `goods/detail?${buildQuery({ id: 1, url: 'a/' })}`,
  ],
  [
    'the activity that doubles the commission',
    route('pages/platform/pdd-yjfb'),
    webPage(venue('佣金翻倍'), '拼多多佣金翻倍'),
  ],
  [
    'a channel of Pinduoduo',
    route(`pages/platform/pdd-channel-activity?channelType=62&keyword=${encodeURIComponent('水果')}&title=100%25`),
    webPage(venue('水果'), '100%'),
  ],
  [
    'a channel that opens in the Pinduoduo app',
    route('pages/platform/pdd-channel-activity?channelType=5&directApp=TRUE'),
    `pinduoduo://venue?title=${encodeURIComponent('多多频道')}`,
  ],
  [
    'a channel whose goods are missing',
    route('pages/platform/pdd-channel-activity?channelType=63'),
    '缺少置顶商品参数',
  ],
  ['a channel without a type', route('pages/platform/pdd-channel-activity'), '缺少活动参数'],

  ['an activity', { type: 1, params: 3 }, 'life/transfer?id=3'],
  ['an activity without an id', { type: 1, isOpenApp: true }],
  [
    'a Taobao activity, which needs its id and the long link',
    { ...activity, allianceType: 'TAOBAO', originId: '77', activityUrl: 'x' },
    `taobao://open?url=${encodeURIComponent(sample('/sample/shop/TAOBAO/77?u=LZ8001&long=1'))}`,
  ],
  [
    'a Pinduoduo activity, which needs its address',
    { ...activity, allianceType: 'PDD', originId: '77', activityUrl: 'x' },
    expect.stringMatching(/^pinduoduo:.*PDD%2Fx/),
  ],
  [
    'an activity that opens in a mini program',
    { ...activity, allianceType: 'MEITUAN', originId: '77' },
    expect.stringContaining('weixin://mini-program?id=gh_meituan_sample'),
  ],
  ['a JD activity when JD is not authorised', { ...activity, allianceType: 'JD', activityUrl: 'x' }, askJd],

  ['a custom page', { type: 2, params: '5', name: '会场' }, 'home/custom-page?id=5&name=%E4%BC%9A%E5%9C%BA'],
  ['the campaign for new users', campaign(0), 'platform/xr0yg?id=7'],
  ['the invitation campaign', campaign('2'), 'my/invite/activity'],
  ['a race campaign', campaign('5'), 'super-red-race/index?activityId=7'],
  ['an unknown campaign', campaign(6)],
  ['a custom page of a platform', { type: 5, params: 9 }, 'platform/custom?id=9'],

  ['a web page', link(0, web), webPage(web)],
  ['a web page that needs JD, which is not authorised', link(0, `${web}&needAuth=JD`), askJd],
  ['a web page whose address is URI-encoded', link(0, encodeURIComponent(web)), webPage(web)],
  ['a link that would run a script', link(0, 'javascript:alert(1)'), '链接无效'],
  ['a gateway link with an address of another host', link(2, 'https://a.example/api/x'), '链接无效'],
  ['a platform link', link(1, web), `webview/index?url=${encodeURIComponent(web)}`],
  [
    'a link that must be converted',
    link(0, 'y', { isConvert: true, allianceType: 'VIP' }),
    webPage(sample('/sample/shop/VIP/y?u=LZ8001')),
  ],
  [
    'a gateway link that returns a web page',
    link(2, '/api/davEvo/orderFoodEntrance'),
    webPage(sample('/sample/venue?title=点餐'), '会场', 'native'),
  ],
  [
    'a page of the activity site',
    link(3, '/pages/hb?custom=true'),
    `${webPage(`${settings.activityH5Url}/#/pages/hb?kzCode=abc&custom=true`, '会场', 'auto')}&needLogin=true`,
  ],
  ['a mini program', link(4, 'pages/a'), 'weixin://mini-program?id=gh_1&path=pages%2Fa&type=0'],
  ['a link whose link type is text', link('1' as never, web)],
  ['an unknown jump type', { ...link(0, web), type: 6 }],
  ['an empty action', {}],
])('opens the expected page or app, or shows the expected toast, for %s', async (_, action, ...expected) => {
  await jumpByType(action)
  await vi.waitFor(() => expect(outcome()).toEqual(expected))
})

it('opens the web page of a channel if the Pinduoduo app is missing', async () => {
  setStandIns({ missingApps: ['pinduoduo'] })
  await jumpByType(route('pages/platform/pdd-channel-activity?channelType=5&directApp=1'))
  await vi.waitFor(() => expect(outcome()).toEqual([webPage(venue('多多频道'), '拼多多活动')]))
})

it('shows a toast if a route does not exist', async () => {
  vi.mocked(nav.push).mockRestore()
  await jumpByType(route('pages/gone/index'))
  await vi.waitFor(() => expect(outcome()).toEqual(['链接无效']))
})

it('requests a Pinduoduo link from the gateway only if the user has authorised Pinduoduo', async () => {
  useUserStore().$patch({ userInfo: { pddAuth: 0 } })
  await expect(jumpByType(link(2, '/api/roz/pdd/queryActivityLink'))).rejects.toMatchObject({ authBlocked: true })
  expect(outcome()).toEqual(['full-screen/auth?platform=PDD'])
})

it.each<[string, JumpAction, string]>([
  ['a route', route('pages/goods/detail?needAuth=PDD'), 'goods/detail?needAuth=PDD'],
  [
    'the activity that doubles the commission',
    route('pages/platform/pdd-yjfb'),
    webPage(venue('佣金翻倍'), '拼多多佣金翻倍'),
  ],
  [
    'a converted link',
    link(0, 'y', { isConvert: true, allianceType: 'PDD' }),
    webPage(sample('/sample/shop/PDD/y?u=LZ8001')),
  ],
])('opens %s for a user who has just signed in, as soon as their profile has loaded', async (_, action, expected) => {
  const user = useUserStore()
  const profile = user.userInfo
  user.setUserInfo({})
  vi.spyOn(nav, 'settled').mockImplementationOnce(async () => user.setUserInfo(profile))
  await jumpByType(action)
  // In the app, the navigation guard then keeps the login page from opening.
  await vi.waitFor(() => expect(outcome()).toEqual(['login/index', expected]))
})
