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
const nothing = { missingApps: ['takeout', 'com.tencent.mm'] }
const byAppId = 'weixin://open-mini-program?appId=wx1&path=pages%2Fa%3Fb%3D1&version=release'
const byOriginId = 'weixin://mini-program?id=gh_1&path=pages%2Fa%3Fb%3D1&type=0'

it.each<[string, BwcOrderLink | null, platform: number | string, Partial<StandIns>, told: string, opened: string | undefined]>([
  ['the platform’s app', link, 1, {}, '', 'takeout://order'],
  ['its mini program', link, 1, noApp, '未检测到美团App，为你打开美团小程序下单', byAppId],
  ['that of flash-buy, by its account', link, '2', noApp, '未检测到淘宝闪购App，为你打开淘宝闪购小程序下单', byOriginId],
  ['its web page', link, 1, nothing, '未检测到美团App，已为你打开网页点餐', 'page https://mt.example/'],
  ['nothing', { ...link, h5: null }, 2, nothing, '请安装最新版淘宝闪购 App 后再下单', undefined],
  ['the mini program alone', { wxMini: link.wxMini }, 1, {}, '', byAppId],
  ['the mini program alone, without WeChat', { ...link, dpUrl: '' }, 1, nothing, '下单需跳转微信小程序，请先安装微信', undefined],
  ['the web page alone', { h5: link.h5 }, 2, {}, '', 'page https://elm.example/'],
  ['an empty link', {}, 1, {}, '跳转链接不存在', undefined],
  ['no link', null, 1, {}, '跳转链接不存在', undefined],
])('opens %s', async (_, given, platform, phone, told, opened) => {
  setStandIns(phone)
  vi.spyOn(nav, 'push').mockImplementation(async (_, query) => {
    handedOver.push(`page ${query?.url}`)
    return 'done'
  })
  await openBwcOrderLink(given, platform)
  expect([toastState.text, handedOver[0]]).toEqual([told, opened])
})

/** Answers the question that is asked next. */
async function answer(confirmText: string) {
  await vi.waitFor(() => expect(questions[0]?.confirmText).toBe(confirmText))
  questions[0]!.answer(true)
}

it.each<[string, StandIns['miniProgram'], button: string, opened: string]>([
  ['refuses', 'fails', '尝试备用链接', 'weixin://dl/business/?appid=wx1&path=pages%2Fa%3Fb%3D1&env_version=release'],
  ['never answers', 'never', '尝试原生通道', 'weixin://mini-program?id=wx1&path=pages%2Fa%3Fb%3D1&type=0'],
])('offers another way when WeChat %s', async (_, miniProgram, button, opened) => {
  setStandIns({ miniProgram })
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true, advanceTimeDelta: 200 })
  const opening = openBwcOrderLink({ wxMini: { mt: program } }, 1)
  await answer(button)
  await opening
  expect(handedOver).toEqual([opened])
})

it('says so where WeChat can’t be reached at all', async () => {
  setStandIns({ wechat: 'fails' })
  const opening = openBwcOrderLink({ wxMini: { mt: program } }, 1)
  await answer('知道了')
  await opening
  expect(handedOver).toEqual([])
})

it('knows the account of mini programs for which the gateway sends none', async () => {
  vi.spyOn(settings, 'miniProgramOriginIds', 'get').mockReturnValue('wx1=gh_9&wx2=gh_8')
  await openBwcOrderLink({ wxMini: { mt: program } }, 1)
  expect(handedOver[0]).toContain('id=gh_9')
})

it('tells monitors of the web alone', () => {
  const fetch = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response())
  for (const url of ['//a.example/1', 'HTTP://a.example/2', 'ftp://a.example', 'javascript:alert(1)', '', null]) pingMonitorUrl(url)
  expect(fetch.mock.calls.map(([url]) => url)).toEqual(['https://a.example/1', 'HTTP://a.example/2'])
})
