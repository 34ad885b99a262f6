import type { VueWrapper } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { isPopupActiveNow } from '@/common/popups'
import { handedOver, type StandIns, setStandIns, standIns } from '@/platform/standIns'
import { hideToast, nav, setForeground } from '@/router'
import { questions } from '@/router/dialog'
import { toastState } from '@/router/toast'
import { useUserStore } from '@/store/modules/user'
import { type SampleState, sample } from '../../../gateway/state'
import { openPage, signIn } from '../../../test/openPage'
import { tapButton } from '../../../test/tapButton'
import { waitForText } from '../../../test/waitForText'

// Iframes don't load anything in unit tests.
vi.mock('@/components/web/web-host.vue', () => ({ default: { render: () => null } }))

const beneath = 'pages/platform/cjbt-rule'
const overlay = 'pages/full-screen/auth'
const pages = () => nav.pages().map(({ route }) => route)

beforeEach(() => {
  questions.length = 0
  hideToast()
  setForeground(true)
  vi.spyOn(console, 'debug').mockReturnValue()
  sample.set({ refusedPlatforms: ['TAOBAO', 'PDD', 'VIP', 'JD'] })
  signIn()
})

async function start(platform: string, phone: Partial<StandIns> = {}, gateway: Partial<SampleState> = {}) {
  setStandIns({ clipboard: '口令', ...phone })
  sample.set(gateway)
  const screen = await openPage(`/${beneath}`)
  await nav.push(`/${overlay}`, { platform })
  await waitForText(screen, '去授权')
  expect(isPopupActiveNow()).toBe(true)
  await tapButton(screen, '去授权')
  return screen
}

it.each<[string, string, Partial<StandIns>, Partial<SampleState>, string, string[], number]>([
  ['Taobao', 'TAOBAO', {}, {}, '授权成功', [beneath], 1],
  [
    'Taobao without an app key',
    'TAOBAO',
    {},
    { failures: { '/api/allianceAccount/getTbkCurrentAppKey': 500 } },
    '授权成功',
    [beneath],
    1,
  ],
  ['Taobao when the user declines', 'TAOBAO', { taobao: 'notAuthorised' }, {}, '授权失败', [beneath], 0],
  [
    'Taobao without its SDK',
    'TAOBAO',
    { taobao: 'missing' },
    {},
    '阿里百川初始化失败,请尝试重启APP,再进行授权',
    [beneath, overlay],
    0,
  ],
  ['Vipshop when it was authorised before', 'VIP', {}, { refusedPlatforms: [] }, '授权成功', [beneath], 1],
  [
    'JD after a failure',
    'JD',
    {},
    { failures: { '/api/platformAuthorization/getJdCode': 500 } },
    '示例失败 500',
    [beneath, overlay],
    0,
  ],
])(
  'shows the result of the authorisation for %s',
  async (_name, platform, phone, gateway, message, open, authorised) => {
    await start(platform, phone, gateway)
    await vi.waitFor(() => expect(toastState).toMatchObject({ show: true, text: message }))
    await vi.waitFor(() => expect(pages()).toEqual(open))
    await vi.waitFor(() => expect(useUserStore().isAuth(platform, true)).toBe(authorised === 1))
    expect(handedOver).toEqual([])
    if (open.length > 1) return
    expect(isPopupActiveNow()).toBe(false)
    await vi.waitFor(() => expect(standIns.clipboard).toBe(''))
  },
)

it.each<[string, (screen: VueWrapper) => Promise<unknown>, string[]]>([
  ['了解详情', (screen) => tapButton(screen, '了解详情'), [beneath, 'pages/webview/index']],
  ['the back press', () => nav.userBack(), [beneath]],
])('explains why Taobao refuses the account, and %s closes the dialog', async (_name, act, open) => {
  const refusal = { code: 2098, hint: '该淘宝账号已授权给其他用户' }
  const screen = await start('TAOBAO', {}, { failures: { '/api/platformAuthorization/taoBaoAuthorization': refusal } })
  await vi.waitFor(() => expect(questions[0]).toMatchObject({ title: '提醒', content: refusal.hint }))
  expect(toastState.show).toBe(false)
  await act(screen)
  expect(questions).toEqual([])
  await vi.waitFor(() => expect(pages()).toEqual(open))
})

it.each([
  ['PDD', {}, 'pages/webview/index', '拼多多授权'],
  ['JD', {}, 'pages/webview/native', '京东授权'],
  ['JD', { system: 'ios' }, 'pages/webview/native', '京东授权'],
] as const)(
  'offers to authorise %s on a web page when its app is missing (%o)',
  async (platform, phone, host, title) => {
    const screen = await start(platform, { ...phone, missingApps: ['*'] })
    await tapButton(screen, '确认')
    await vi.waitFor(() => expect(pages()).toEqual([beneath, host]))
    expect(nav.pages()[1]!.query).toEqual({ url: `${location.origin}/sample/authorise/${platform}`, title })

    sample.set({ refusedPlatforms: [] })
    await nav.back()
    await vi.waitFor(() => expect(toastState).toMatchObject({ show: true, text: '授权成功' }))
  },
)

it('returns to the page beneath when the user declines the web page', async () => {
  const screen = await start('VIP', { missingApps: ['*'] })
  await tapButton(screen, '取消')
  await vi.waitFor(() => expect(pages()).toEqual([beneath]))
})

it("shows the page beneath when the user returns from the platform's app", async () => {
  await start('PDD')
  await vi.waitFor(() => expect(handedOver).toEqual([expect.stringMatching(/^pinduoduo:/)]))
  setForeground(false)
  await vi.waitFor(() => expect(pages()).toEqual([beneath]))
  setForeground(true)
  sample.set({ refusedPlatforms: [] })
  await useUserStore().getUserInfo()
  await vi.waitFor(() => expect(toastState).toMatchObject({ show: true, text: '授权成功' }))
})

it('hands the web page over to the JD app on iOS, and closes it at once', async () => {
  const opened = vi.spyOn(nav, 'push')
  await start('JD', { system: 'ios' })
  await vi.waitFor(() => expect(handedOver).toEqual([`${location.origin}/sample/authorise/JD`]))
  expect(opened).toHaveBeenLastCalledWith('/pages/webview/native', expect.anything())
  await vi.waitFor(() => expect(pages()).toEqual([beneath]))
})

it.each(['TAOBAO', 'PDD'])('does not start the %s authorisation once the user has gone back', async (platform) => {
  await start(platform, {}, { delay: 50 })
  await nav.back()
  sample.set({ delay: 0 })
  await new Promise((done) => setTimeout(done, 150))
  expect([handedOver, toastState.show, useUserStore().isAuth(platform, true)]).toEqual([[], false, false])
})
