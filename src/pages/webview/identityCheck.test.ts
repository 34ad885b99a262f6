import { afterEach, expect, it, vi } from 'vitest'
import { settings } from '@/base/settings'
import { nav } from '@/router'
import { openPage } from '../../../test/openPage'

afterEach(() => vi.restoreAllMocks())

const site = 'https://check.example'

async function openCheck() {
  const screen = await openPage('/pages/webview/identity-auth', { url: `${site}/person?id=1` }, { signedIn: true })
  const web = { postMessage: vi.fn() }
  Object.defineProperty(screen.get('iframe').element, 'contentWindow', { value: web })
  const sendMessage = async (apiType: string, { origin = site, source = web as unknown } = {}) => {
    window.dispatchEvent(
      Object.assign(new MessageEvent('message', { data: [{ apiType, apiName: 'x' }], origin }), { source }),
    )
    await new Promise((done) => setTimeout(done, 40))
  }
  return { screen, web, sendMessage }
}

it('sends the system information only to the sites of the identity check, and only when the opened iframe requests it', async () => {
  const { web, sendMessage } = await openCheck()
  await sendMessage('getSystemInfo', { origin: 'https://other.example' })
  await sendMessage('getSystemInfo', { source: window })
  await sendMessage('success')
  await sendMessage('getUserInfo')
  expect(web.postMessage).not.toHaveBeenCalled()
  await sendMessage('getSystemInfo')
  const answer = {
    type: 'getSystemInfo',
    data: expect.objectContaining({ appInfo: expect.objectContaining({ deviceId: '' }) }),
  }
  expect(web.postMessage.mock.calls).toEqual([site, ...settings.identityCheckSites].map((origin) => [answer, origin]))
})

it.each<[string, closes: boolean]>([
  ['uni', true],
  ['back', false],
])('goes back on the message "%s", and closes the web page first: %s', async (apiType, closes) => {
  const { screen, sendMessage } = await openCheck()
  const back = vi.spyOn(nav, 'userBack').mockResolvedValue('done')
  await sendMessage(apiType)
  expect([back.mock.calls.length, screen.find('iframe').exists()]).toEqual([1, !closes])
})
