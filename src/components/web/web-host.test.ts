import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { settings } from '@/base/settings'
import { handedOver, resetStandIns } from '@/platform/standIns'
import { nav } from '@/router'
import { Page } from '@/router/page'
import { PAGE } from '@/router/pageHooks'
import { useUserStore } from '@/store/modules/user'
import { useVidozaroStore } from '@/store/modules/vidozaro'
import WebHost from './web-host.vue'

let redirect: ReturnType<typeof vi.spyOn>
beforeEach(() => {
  settings.trustedWebSites = ['https://a.example']
  redirect = vi.spyOn(nav, 'redirect').mockResolvedValue('done')
})
afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllEnvs()
  vi.unstubAllGlobals()
})

async function open(query: Record<string, string>) {
  const page = new Page('web', 'pages/webview/auto', query, async () => 'done')
  const host = mount(WebHost, { global: { provide: { [PAGE as symbol]: page }, stubs: { SharePanel: true } } })
  await flushPromises()
  const frame = host.find('iframe')
  return { page, host, address: frame.exists() ? frame.attributes('src') : '' }
}
const web = 'https://a.example/x'

it.each<[string, Record<string, string>, string, signedIn?: true]>([
  [
    'loads an address unchanged',
    { url: `${web}?a=100%25&b=%E4%BD%A0`, title: 't', updateTitle: 'true' },
    `${web}?a=100%25&b=%E4%BD%A0`,
  ],
  [
    'adds fields to a query',
    { url: `${web}?b=1`, source: 'store', q: '你&' },
    `${web}?b=1&source=store&q=%E4%BD%A0%26`,
  ],
  ['adds a query to an address without one', { url: web, source: 'store' }, `${web}?source=store`],
  ["adds the user's `kzCode`", { url: `${web}?kzCode`, needLogin: 'true' }, `${web}?kzCode=abc`, true],
  ['opens the login page for a signed-out user if the address needs a `kzCode`', { url: `${web}?kzCode` }, ''],
  ['opens the login page for a signed-out user if `needLogin` is set', { url: web, needLogin: 'true' }, ''],
  ['decodes a URI-encoded address', { url: encodeURIComponent(`${web}?a=1%25`) }, `${web}?a=1%25`],
  ['rejects an address that would run a script', { url: 'javascript:alert(1)' }, ''],
  ['rejects the address of a file on the phone', { url: 'file:///data/a' }, ''],
])('%s', async (_, query, loaded, signedIn) => {
  useVidozaroStore().kzCode = 'abc'
  useUserStore().accessToken = signedIn ? 'token' : ''
  const { address, host } = await open(query)
  expect(address).toBe(loaded)
  const toLogin = query.url!.startsWith(web) && !loaded
  expect(redirect.mock.calls).toEqual(toLogin ? [['/pages/login/index']] : [])
  // If the web page stays blank, the user can always open it in the browser.
  expect(host.text()).toBe(loaded ? '在浏览器打开' : toLogin ? '' : '链接无效，无法打开返回')
})

it('opens a page of any other site in the browser, because that site may forbid frames', async () => {
  resetStandIns()
  const { address, host } = await open({ url: 'https://shop.example/login' })
  expect(address).toBe('')
  await host.get('button.van-button--large').trigger('click')
  await vi.waitFor(() => expect(handedOver).toEqual(['https://shop.example/login']))
})

it("rejects addresses on the app's own site, where web pages could read the app's storage", async () => {
  vi.stubEnv('DEV', false)
  vi.stubGlobal('location', new URL('https://app.example/'))
  // The second one counts as a relative path in a frame, which would then load it from the app's own site.
  for (const url of ['https://app.example/a', 'http:/app.example/a'])
    expect((await open({ url })).host.text()).toContain('链接无效')
})

it('shows the given title, and none if `showTitle` is false', async () => {
  expect((await open({ url: web, title: '教程' })).page.title).toBe('教程')
  expect((await open({ url: web, title: '教程', showTitle: 'false' })).page.title).toBe(' ')
})

it('reloads the web page, and requests the `kzCode` again if that has failed', async () => {
  useUserStore().accessToken = 'token'
  const getKzCode = vi
    .spyOn(useVidozaroStore(), 'getKzCode')
    .mockRejectedValueOnce({ errMsg: 'request:fail' })
    .mockResolvedValue('abc')
  const { page, host } = await open({ url: `${web}?kzCode` })
  await host.get('button').trigger('click')
  await flushPromises()
  const first = host.get('iframe').element
  expect(first.getAttribute('src')).toBe(`${web}?kzCode=abc`)
  page.events.barButtonTap.emit(0)
  await flushPromises()
  expect(host.get('iframe').element).not.toBe(first)
  expect(getKzCode).toHaveBeenCalledTimes(2)
})
