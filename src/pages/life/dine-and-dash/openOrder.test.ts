import { afterEach, expect, it, vi } from 'vitest'
import { settings } from '@/base/settings'
import { handedOver, resetStandIns, type StandIns, setStandIns } from '@/platform/standIns'
import { hideToast, nav } from '@/router'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { type BwcOrderLink, openBwcOrderLink, pingMonitorUrl } from './openOrder'

afterEach(() => {
  resetStandIns()
  hideToast()
  toastState.text = ''
  questions.splice(0)
  vi.restoreAllMocks()
  vi.useRealTimers()
})

const program = { appid: 'wx1', path: 'pages/a?b=1' }
const link: BwcOrderLink = {
  dpUrl: 'takeout://order',
  wxMini: { mt: program, elm: { ...program, originId: 'gh_1' } },
  h5: { mt: 'https://mt.example/', elm: 'https://elm.example/' },
}
const noApp = { missingApps: ['takeout'] }
const noAppOrWechat = { missingApps: ['takeout', 'com.tencent.mm'] }
const byAppId = 'weixin://open-mini-program?appId=wx1&path=pages%2Fa%3Fb%3D1&version=release'
const byOriginId = 'weixin://mini-program?id=gh_1&path=pages%2Fa%3Fb%3D1&type=0'

it.each<
  [
    string,
    BwcOrderLink | null,
    platform: number | string,
    Partial<StandIns>,
    toastText: string,
    opened: string | undefined,
  ]
>([
  ['the platform’s app', link, 1, {}, '', 'takeout://order'],
  ['the mini program if the app is missing', link, 1, noApp, '未检测到美团App，为你打开美团小程序下单', byAppId],
  [
    'the flash-buy mini program by its account id',
    link,
    '2',
    noApp,
    '未检测到淘宝闪购App，为你打开淘宝闪购小程序下单',
    byOriginId,
  ],
  [
    'the web page without the app and WeChat',
    link,
    1,
    noAppOrWechat,
    '未检测到美团App，已为你打开网页点餐',
    'page https://mt.example/',
  ],
  [
    'nothing if no way is left',
    { ...link, h5: null },
    2,
    noAppOrWechat,
    '请安装最新版淘宝闪购 App 后再下单',
    undefined,
  ],
  ['the mini program if there is no app link', { wxMini: link.wxMini }, 1, {}, '', byAppId],
  [
    'no mini program without WeChat',
    { ...link, dpUrl: '' },
    1,
    noAppOrWechat,
    '下单需跳转微信小程序，请先安装微信',
    undefined,
  ],
  ['the web page if there is no other link', { h5: link.h5 }, 2, {}, '', 'page https://elm.example/'],
  ['nothing for an empty link', {}, 1, {}, '跳转链接不存在', undefined],
  ['nothing without a link', null, 1, {}, '跳转链接不存在', undefined],
])('opens %s', async (_, orderLink, platform, phone, toastText, opened) => {
  setStandIns(phone)
  vi.spyOn(nav, 'push').mockImplementation(async (_, query) => {
    handedOver.push(`page ${query?.url}`)
    return 'done'
  })
  await openBwcOrderLink(orderLink, platform)
  expect([toastState.text, handedOver[0]]).toEqual([toastText, opened])
})

/** Confirms the next dialog, which has to have a button with this text. */
async function answer(confirmText: string) {
  await vi.waitFor(() => expect(questions[0]?.confirmText).toBe(confirmText))
  questions[0]!.answer(true)
}

it.each<[string, StandIns['miniProgram'], button: string, opened: string]>([
  [
    'refuses to open it',
    'fails',
    '尝试备用链接',
    'weixin://dl/business/?appid=wx1&path=pages%2Fa%3Fb%3D1&env_version=release',
  ],
  ['never responds', 'never', '尝试原生通道', 'weixin://mini-program?id=wx1&path=pages%2Fa%3Fb%3D1&type=0'],
])('offers another way to open the mini program when WeChat %s', async (_, miniProgram, button, opened) => {
  setStandIns({ miniProgram })
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true, advanceTimeDelta: 200 })
  const opening = openBwcOrderLink({ wxMini: { mt: program } }, 1)
  await answer(button)
  await opening
  expect(handedOver).toEqual([opened])
})

it('explains in a dialog that WeChat is not available', async () => {
  setStandIns({ wechat: 'fails' })
  const opening = openBwcOrderLink({ wxMini: { mt: program } }, 1)
  await answer('知道了')
  await opening
  expect(handedOver).toEqual([])
})

it('takes a mini program’s account id from the settings when the gateway sends none', async () => {
  vi.spyOn(settings, 'miniProgramOriginIds', 'get').mockReturnValue('wx1=gh_9&wx2=gh_8')
  await openBwcOrderLink({ wxMini: { mt: program } }, 1)
  expect(handedOver[0]).toContain('id=gh_9')
})

it('calls only monitor URLs that are web addresses', () => {
  const fetch = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response())
  for (const url of ['//a.example/1', 'HTTP://a.example/2', 'ftp://a.example', 'javascript:alert(1)', '', null])
    pingMonitorUrl(url)
  expect(fetch.mock.calls.map(([url]) => url)).toEqual(['https://a.example/1', 'HTTP://a.example/2'])
})
