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

/** Beside the phone's stand-ins: whether this is the app's first run, and whether this version has run before. */
type Phone = Partial<StandIns> & { firstRun?: unknown; newVersion?: true }

it.each<[string, OpenAppRequest, Phone, string]>([
  ['a Taobao link: its SDK, with the whole text', { url: text }, {}, bySdk(text)],
  ['the SDK refuses: the mini program', { url: shop, ...program }, { taobao: 'refuses' }, byProgram],
  ['no mini program: the link alone', { url: text }, { taobao: 'refuses' }, byLink],
  ['no Taobao: the web page', { url: text }, { taobao: 'refuses', missingApps: ['taobao'] }, `page ${shop}`],
  ['or what the caller does instead', { url: text, fail: () => {} }, { taobao: 'refuses', missingApps: ['taobao'] }, 'fail'],

  ['iOS', { url: shop }, ios, bySdk(shop)],
  ['iOS, first run', { url: shop }, { ...ios, firstRun: 1 }, byLink],
  ['iOS, first run kept as text', { url: shop }, { ...ios, firstRun: '1' }, byLink],
  ['iOS, nothing known of a run', { url: shop }, { ...ios, firstRun: null }, byLink],
  ['iOS, new version', { url: shop }, { ...ios, newVersion: true }, byLink],
  ['Android, first run', { url: shop }, { firstRun: 1, newVersion: true }, bySdk(shop)],
  ['HarmonyOS 3 with Android apps', { url: shop }, harmonyRom('3.1.0'), bySdk(shop)],
  ['HarmonyOS 4 with Android apps', { url: shop }, harmonyRom('4.0.0'), byLink],
  ['HarmonyOS 10 with Android apps', { url: shop }, harmonyRom('10.0'), byLink],
  ['HarmonyOS alone', { url: shop }, { system: 'harmonyos', ...harmonyRom('3.0') }, byLink],

  ['a mini program without a link', { url: null, ...program }, {}, byProgram],
  ['a deep link', { url: shop, schemeUrl: 'pdd://a', ...program }, {}, 'pdd://a'],
  ['a deep link without its app', { url: other, schemeUrl: 'pdd://a' }, { missingApps: ['pdd'] }, `page ${other}`],
  ['a deep link that would run a script', { url: other, schemeUrl: 'javascript:alert(1)' }, {}, `page ${other}`],
  ['nothing but a deep link', { schemeUrl: 'pdd://a' }, { missingApps: ['pdd'] }, 'toast 应用未安装，无法跳转'],

  ['a mini program', program, { ...ios, firstRun: 1 }, byProgram],
  ['a mini program, WeChat unknown', program, { wechat: 'fails' }, 'toast 跳转失败'],
  ['a mini program without WeChat', program, { wechat: 'missing' }, 'toast 跳转失败'],
  ['a mini program without WeChat, but with a link', { ...program, url: other }, { wechat: 'missing' }, `page ${other}`],

  ['a JD link', { url: jd }, {}, jdApp],
  [
    'a JD link without JD',
    { url: jd, fail: () => {} },
    { missingApps: ['openApp.jdMobile'] },
    'toast 本机未检测到京东客户端，无法跳转购买',
  ],
  ['any other link', { url: `看看 ${other} 吧` }, {}, `page ${other}`],
  ['no link', { url: '看看吧', id: 'gh_1' }, {}, 'toast 未检测到有效链接'],
])('opens %s', async (_, request, { firstRun = 2, newVersion, ...phone }, outcome) => {
  setStandIns(phone)
  storage.set('isFirstAlbc', firstRun)
  useAppStore().appVersionTb = !newVersion
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  const fail = vi.fn()

  await openInPlatformApp(request.fail ? { ...request, fail } : request)
  const pages = push.mock.calls.map(([path, query]) => (path === '/pages/webview/index' ? `page ${query?.url}` : path))
  const told = toastState.show ? [`toast ${toastState.text}`] : []
  expect([...handedOver, ...pages, ...told, ...fail.mock.calls.map(() => 'fail')].join(' + ')).toBe(outcome)
})

it('tells Taobao the way back, which iOS finds by itself', async () => {
  const open = vi.spyOn(taobao, 'openByUrl')
  for (const system of ['android', 'ios'] as const) {
    setStandIns({ system })
    await openInPlatformApp({ url: shop })
  }
  const options = { url: shop, openType: 'native', linkKey: 'taobao' }
  expect(open.mock.calls).toEqual([[{ ...options, backUrl: `tbopen${settings.taobaoAppKey}` }], [{ ...options, backUrl: '' }]])
})
