import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { settings } from '@/base/settings'
import { handedOver, resetStandIns, type StandIns, setStandIns } from '@/platform/standIns'
import { storage } from '@/platform/storage'
import { taobao } from '@/platform/taobao'
import { hideToast, nav } from '@/router'
import { toastState } from '@/router/toast'
import { useAppStore } from '@/store/modules/app'
import { type OpenAppRequest, openInPlatformApp } from './openInPlatformApp'

const hosts = { ...settings }
beforeEach(() => {
  Object.assign(settings, { taobaoHosts: ['tb.example', 'taobao.example', 'tmall.example'], jdDomains: ['jd.example'] })
  storage.set('isFirstAlbc', 2)
  useAppStore().appVersionTb = true
  vi.spyOn(console, 'warn').mockReturnValue()
})
afterEach(() => {
  Object.assign(settings, hosts)
  resetStandIns()
  hideToast()
  vi.restoreAllMocks()
})

const shop = 'https://s.taobao.example/a?id=1&sign=x%2By'
const text = `【好物】${shop} 复制打开`
const program = { id: 'gh_1', path: 'pages/a?b=1' }
const bySdk = (url: string) => `taobao://open?url=${encodeURIComponent(url)}`
const byLink = shop.replace('https', 'taobao')
const byProgram = 'weixin://mini-program?id=gh_1&path=pages%2Fa%3Fb%3D1&type=0'
const other = 'https://shop.example/a?b=1&c=%25'
const jd = 'https://item.JD.example/1?a=1&b=你'
const jdApp =
  'openApp.jdMobile://virtual?params=%7B%22category%22:%22jump%22,%22des%22:%22m%22,%22sourceValue%22:%22babel-act%22,%22sourceType%22:%22babel%22,%22url%22:%22https://item.JD.example/1?a=1&b=%E4%BD%A0%22,%22M_sourceFrom%22:%22h5auto%22,%22msf_type%22:%22auto%22%7D'
const ios = { system: 'ios' } as const
const harmonyRom = (romVersion: string) => ({ romName: 'HarmonyOS', romVersion })

/** The phone's stand-ins, and whether this is the app's first run or the first run of a new version. */
type Phone = Partial<StandIns> & { firstRun?: unknown; newVersion?: true }

it.each<[string, OpenAppRequest, Phone, string]>([
  ['a Taobao link with the SDK, which gets the whole text', { url: text }, {}, bySdk(text)],
  ['the mini program if the SDK refuses', { url: shop, ...program }, { taobao: 'refuses' }, byProgram],
  ['the Taobao app if there is no mini program', { url: text }, { taobao: 'refuses' }, byLink],
  [
    'the web page if the Taobao app is missing',
    { url: text },
    { taobao: 'refuses', missingApps: ['taobao'] },
    `page ${shop}`,
  ],
  [
    'nothing but calls `fail` if Taobao is missing',
    { url: text, fail: () => {} },
    { taobao: 'refuses', missingApps: ['taobao'] },
    'fail',
  ],

  ['a Taobao link on iOS with the SDK', { url: shop }, ios, bySdk(shop)],
  ['the Taobao app on iOS in the first run', { url: shop }, { ...ios, firstRun: 1 }, byLink],
  ['the Taobao app on iOS if the first run is saved as text', { url: shop }, { ...ios, firstRun: '1' }, byLink],
  ['the Taobao app on iOS if no run is saved', { url: shop }, { ...ios, firstRun: null }, byLink],
  ['the Taobao app on iOS in the first run of a new version', { url: shop }, { ...ios, newVersion: true }, byLink],
  [
    'a Taobao link on Android with the SDK, even in the first run',
    { url: shop },
    { firstRun: 1, newVersion: true },
    bySdk(shop),
  ],
  ['a Taobao link on HarmonyOS 3 with the SDK', { url: shop }, harmonyRom('3.1.0'), bySdk(shop)],
  ['the Taobao app on HarmonyOS 4', { url: shop }, harmonyRom('4.0.0'), byLink],
  ['the Taobao app on HarmonyOS 10', { url: shop }, harmonyRom('10.0'), byLink],
  [
    'the Taobao app on HarmonyOS without Android apps',
    { url: shop },
    { system: 'harmonyos', ...harmonyRom('3.0') },
    byLink,
  ],

  ['a mini program without a link', { url: null, ...program }, {}, byProgram],
  ['a deep link', { url: shop, schemeUrl: 'pdd://a', ...program }, {}, 'pdd://a'],
  [
    'the web page if the app of a deep link is missing',
    { url: other, schemeUrl: 'pdd://a' },
    { missingApps: ['pdd'] },
    `page ${other}`,
  ],
  [
    'the web page instead of a deep link that would run a script',
    { url: other, schemeUrl: 'javascript:alert(1)' },
    {},
    `page ${other}`,
  ],
  [
    'nothing if the app of the only deep link is missing',
    { schemeUrl: 'pdd://a' },
    { missingApps: ['pdd'] },
    'toast 应用未安装，无法跳转',
  ],

  ['a mini program', program, { ...ios, firstRun: 1 }, byProgram],
  ['nothing if the check for WeChat fails', program, { wechat: 'fails' }, 'toast 跳转失败'],
  ['no mini program if WeChat is missing', program, { wechat: 'missing' }, 'toast 跳转失败'],
  ['the web page if WeChat is missing', { ...program, url: other }, { wechat: 'missing' }, `page ${other}`],

  ['a JD link in the JD app', { url: jd }, {}, jdApp],
  [
    'nothing if the JD app is missing',
    { url: jd, fail: () => {} },
    { missingApps: ['openApp.jdMobile'] },
    'toast 本机未检测到京东客户端，无法跳转购买',
  ],
  ['any other link as a web page', { url: `看看 ${other} 吧` }, {}, `page ${other}`],
  ['nothing if there is no link', { url: '看看吧', id: 'gh_1' }, {}, 'toast 未检测到有效链接'],
])('opens %s', async (_, request, { firstRun = 2, newVersion, ...phone }, outcome) => {
  setStandIns(phone)
  storage.set('isFirstAlbc', firstRun)
  useAppStore().appVersionTb = !newVersion
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  const fail = vi.fn()

  await openInPlatformApp(request.fail ? { ...request, fail } : request)
  const pages = push.mock.calls.map(([path, query]) => (path === '/pages/webview/index' ? `page ${query?.url}` : path))
  const toasts = toastState.show ? [`toast ${toastState.text}`] : []
  expect([...handedOver, ...pages, ...toasts, ...fail.mock.calls.map(() => 'fail')].join(' + ')).toBe(outcome)
})

it('passes Taobao a link back to the app, which iOS does not need', async () => {
  const open = vi.spyOn(taobao, 'openByUrl')
  for (const system of ['android', 'ios'] as const) {
    setStandIns({ system })
    await openInPlatformApp({ url: shop })
  }
  const options = { url: shop, openType: 'native', linkKey: 'taobao' }
  expect(open.mock.calls).toEqual([
    [{ ...options, backUrl: `tbopen${settings.taobaoAppKey}` }],
    [{ ...options, backUrl: '' }],
  ])
})
