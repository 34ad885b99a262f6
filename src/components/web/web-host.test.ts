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
  ['as it stands', { url: `${web}?a=100%25&b=%E4%BD%A0`, title: 't', updateTitle: 'true' }, `${web}?a=100%25&b=%E4%BD%A0`],
  ['with further keys', { url: `${web}?b=1`, source: 'store', q: '你&' }, `${web}?b=1&source=store&q=%E4%BD%A0%26`],
  ['with a first key', { url: web, source: 'store' }, `${web}?source=store`],
  ['with the code of its user', { url: `${web}?kzCode`, needLogin: 'true' }, `${web}?kzCode=abc`, true],
  ['not when it wants a code and nobody is signed in', { url: `${web}?kzCode` }, ''],
  ['not when it needs a login', { url: web, needLogin: 'true' }, ''],
  ['that came URI-encoded', { url: encodeURIComponent(`${web}?a=1%25`) }, `${web}?a=1%25`],
  ['not when it would run a script', { url: 'javascript:alert(1)' }, ''],
  ['not when it lies on the phone', { url: 'file:///data/a' }, ''],
])('loads an address %s', async (_, query, loaded, signedIn) => {
  useVidozaroStore().kzCode = 'abc'
  useUserStore().accessToken = signedIn ? 'token' : ''
  const { address, host } = await open(query)
  expect(address).toBe(loaded)
  const toLogin = query.url!.startsWith(web) && !loaded
  expect(redirect.mock.calls).toEqual(toLogin ? [['/pages/login/index']] : [])
  // Who sees nothing can always go on in the browser.
  expect(host.text()).toBe(loaded ? '在浏览器打开' : toLogin ? '' : '链接无效，无法打开返回')
})

it('leaves an outside page to the browser, where its site may forbid frames', async () => {
  resetStandIns()
  const { address, host } = await open({ url: 'https://shop.example/login' })
  expect(address).toBe('')
  await host.get('button.van-button--large').trigger('click')
  await vi.waitFor(() => expect(handedOver).toEqual(['https://shop.example/login']))
})

it('shows nothing of its own site, where the app keeps what it stores', async () => {
  vi.stubEnv('DEV', false)
  vi.stubGlobal('location', new URL('https://app.example/'))
  // The second reads like a path, which a frame would look for on the app's site.
  for (const url of ['https://app.example/a', 'http:/app.example/a']) expect((await open({ url })).host.text()).toContain('链接无效')
})

it('takes the title it is given, and hides it where asked to', async () => {
  expect((await open({ url: web, title: '教程' })).page.title).toBe('教程')
  expect((await open({ url: web, title: '教程', showTitle: 'false' })).page.title).toBe(' ')
})

it('loads the web page anew, and first asks for the code where that had failed', async () => {
  useUserStore().accessToken = 'token'
  const getKzCode = vi.spyOn(useVidozaroStore(), 'getKzCode').mockRejectedValueOnce({ errMsg: 'request:fail' }).mockResolvedValue('abc')
  const { page, host } = await open({ url: `${web}?kzCode` })
  await host.get('button').trigger('click')
  await flushPromises()
  const first = host.get('iframe').element
  expect(first.getAttribute('src')).toBe(`${web}?kzCode=abc`)
  page.events.barButtonTap.tell(0)
  await flushPromises()
  expect(host.get('iframe').element).not.toBe(first)
  expect(getKzCode).toHaveBeenCalledTimes(2)
})
