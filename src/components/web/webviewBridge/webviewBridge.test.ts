import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { settings } from '@/base/settings'
import WebHost from '@/components/web/web-host.vue'
import { handedOver, setStandIns, standIns } from '@/platform/standIns'
import { nav } from '@/router'
import { Page } from '@/router/page'
import { PAGE } from '@/router/pageHooks'
import { toastState } from '@/router/toast'
import { useLifeStore } from '@/store/modules/life'
import { useUserStore } from '@/store/modules/user'
import { useVidozaroStore } from '@/store/modules/vidozaro'
import { sample } from '../../../../gateway/state'
import { watchRequest } from '../../../../test/watchRequest'
import type { WebViewRequest } from './protocol'
import { webPicture } from './webMedia'

const trusted = settings.h5Url
const share = vi.fn()
const SharePanel = {
  props: ['info', 'type'],
  methods: {
    change(this: { info: object; type: number }, item: object) {
      share(item, this.type, this.info)
    },
  },
  template: '<i />',
}
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  share.mockClear()
})

/**
 * Opens a web page in a `WebHost`. `say` and `ask` post messages from the web page, `notices` returns the
 * ones that it has received.
 */
async function openWebPage(url = `${trusted}/a`) {
  const close = vi.fn(async () => 'done' as const)
  const page = new Page('web', 'pages/webview/index', { url }, close)
  const host = mount(WebHost, { global: { provide: { [PAGE as symbol]: page }, stubs: { SharePanel } } })
  await vi.waitFor(() => host.get('iframe'))
  const web = { postMessage: vi.fn() }
  Object.defineProperty(host.get('iframe').element, 'contentWindow', { value: web })
  const say = async (data: unknown, { origin = trusted, source = web as unknown } = {}) => {
    window.dispatchEvent(Object.assign(new MessageEvent('message', { data, origin }), { source }))
    await flushPromises()
    await vi.dynamicImportSettled()
  }
  const ask = (request: WebViewRequest) => say([request])
  const notices = () => web.postMessage.mock.calls.filter(([, origin]) => origin === trusted).map(([notice]) => notice)
  return { host, close, web, say, ask, notices }
}
const copy = (text: string): WebViewRequest => ({ apiType: 'copy', params: { text } })

it('handles only messages that come from its own frame and a trusted site, and only the first request in each', async () => {
  setStandIns({ clipboard: '' })
  const { say } = await openWebPage()
  await say([copy('a')], { origin: 'https://shop.example' })
  await say([copy('b')], { origin: trusted.replace('https', 'http') })
  await say([copy('c')], { source: window })
  expect(standIns.clipboard).toBe('')
  await say([copy('d'), copy('e')])
  await say([copy('f')], { origin: 'https://site.example.com' })
  expect(standIns.clipboard).toBe('f')
  await say([{ apiType: 'uni', apiName: 'setClipboardData', params: 'g' }])
  await say([{ apiType: 'constructor' }])
  await say(null)
  expect(standIns.clipboard).toBe('f')
})

it('sends notices only to trusted sites', async () => {
  // The user isn't waiting for the site builder's address, so this failure shows no toast.
  sample.set({ failures: { '/api/roz/tbk/getDomain': 500 } })
  await expect(useVidozaroStore().findKzLink()).rejects.toMatchObject({ code: 500 })
  expect(toastState.text).not.toContain('失败')
  const { host, web, notices } = await openWebPage()
  await host.get('iframe').trigger('load')
  await flushPromises()
  expect(notices()).toMatchObject([{ type: 'getSystemInfo', data: { romName: 'Android', appInfo: { deviceId: '' } } }])
  const user = useUserStore()
  user.setUserInfo({ ...user.userInfo, jdAuth: 1 })
  await flushPromises()
  expect(notices().slice(1)).toEqual([{ type: 'getUserInfo' }])
  const origins = web.postMessage.mock.calls.map(([, origin]) => origin)
  expect(origins).not.toContain('*')
  // The sample gateway's own pages are on this computer.
  expect(origins.every((origin) => origin.startsWith('https://') || new URL(origin).port === location.port)).toBe(true)
})

const png = 'data:image/png;base64,iVBORw0KGgo='

it('shares the content that a web page sends, but no files of the phone', async () => {
  const { ask } = await openWebPage()
  const web = 'https://a.example/1.jpg'
  await ask({ apiType: 'share', params: { info: { title: 't', images: [png, web] }, item: { type: 'qt' } } })
  expect(share).toHaveBeenCalledExactlyOnceWith(
    { type: 'qt' },
    2,
    expect.objectContaining({ images: [expect.stringMatching(/^blob:/), web] }),
  )
  await ask({ apiType: 'share', params: { type: 0, info: { href: 'file:///data/a' }, item: { type: 'wx' } } })
  expect(toastState.text).toBe('分享失败')
  await ask({ apiType: 'share', params: { info: { images: [web] } } })
  expect(share).toHaveBeenCalledOnce()
  // The share panel counts the refused picture as one that failed.
  await ask({ apiType: 'share', params: { info: { images: ['file:///data/a.png', web] }, item: { type: 'xc' } } })
  expect(share.mock.lastCall![2].images).toEqual([expect.stringContaining('.invalid/'), web])
})

it.each([
  ['/a.png', 'https://site.example/a.png'],
  ['//a.example/a.png', 'https://a.example/a.png'],
  ['file:///data/a.png'],
  ['content://a/1'],
  ['blob:https://a.example/1'],
  ['https://a.example/_capacitor_file_/data/a.png'],
])('accepts the picture %s only if it is on the web', async (address, found = '') => {
  const picture = webPicture(address, 'https://site.example')
  await (found ? expect(picture).resolves.toBe(found) : expect(picture).rejects.toThrow('addresses on the web'))
})

it("lets a web page send requests with the user's login only for the entrances to partners", async () => {
  useUserStore().$patch({ accessToken: 'token' })
  const requests = watchRequest('/api/goodsDetail/deleteAll')
  const { ask } = await openWebPage()
  await ask({ apiType: 'navPagePath', params: { type: 4, data: { link_type: 2, url: '/api/goodsDetail/deleteAll' } } })
  expect([requests(), toastState.text]).toEqual([[], '链接无效'])
  const push = vi.spyOn(nav, 'push').mockResolvedValue('done')
  await ask({
    apiType: 'navPagePath',
    params: { type: 4, data: { link_type: 2, url: '/api/davEvo/orderFoodEntrance' } },
  })
  await vi.waitFor(() => expect(push.mock.lastCall?.[0]).toBe('/pages/webview/native'))
})

it("sends the user's location to the web page, which asks for the permission first", async () => {
  setStandIns({ position: { latitude: 30.5, longitude: 120.5 } })
  const { ask, notices } = await openWebPage()
  const lastData = () => notices().at(-1)?.data
  await ask({ apiType: 'getLocation' })
  expect(lastData()).toEqual({ permissionModalShow: true, currentPermissionType: 'location', locationInfo: {} })
  await ask({ apiType: 'handlePermissionReject' })
  await vi.waitFor(() =>
    expect(lastData()).toEqual({ permissionModalShow: false, currentPermissionType: 'location', locationInfo: {} }),
  )

  await ask({ apiType: 'getLocation' })
  await ask({ apiType: 'handlePermissionConfirm' })
  const found = { latitude: '30.500000', longitude: '120.500000', city: '杭州市' }
  await vi.waitFor(() => expect(lastData()).toMatchObject({ permissionModalShow: false, locationInfo: found }))

  setStandIns({ position: { latitude: 1, longitude: 1 } })
  useLifeStore().setLocation({ latitude: 20, longitude: 110 })
  await ask({ apiType: 'getLocation' })
  await vi.waitFor(() => expect(lastData().locationInfo.latitude).toBe('20.000000'))
})

it.each([
  ['HarmonyOS', '10.0.1', true],
  ['HarmonyOS', '4.0.0', true],
  ['HarmonyOS', '3.0.0', false],
  ['Android', '14', false],
])('on %s %s, copies the text for Douyin instead of opening the app: %s', async (romName, romVersion, copies) => {
  setStandIns({ clipboard: '', romName, romVersion })
  const { ask } = await openWebPage()
  await ask({ apiType: 'dyOpenApp', params: { schemeUrl: 'douyin://a', text: '口令' } })
  await vi.waitFor(() => expect([standIns.clipboard, handedOver]).toEqual(copies ? ['口令', []] : ['', ['douyin://a']]))
})

it('closes the web page immediately, and the page that contains it shortly after', async () => {
  vi.spyOn(nav, 'pages').mockReturnValue([])
  // The request for the site builder's address is still pending, which must not delay the closing.
  sample.set({ delay: 9000 })
  const { ask, host, close } = await openWebPage()
  vi.useFakeTimers()
  await ask({ apiType: 'back' })
  expect(host.find('iframe').exists()).toBe(false)
  expect(close).not.toHaveBeenCalled()
  vi.advanceTimersByTime(20)
  expect(close).toHaveBeenCalledOnce()
})
