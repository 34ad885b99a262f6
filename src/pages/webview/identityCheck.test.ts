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
  const say = async (apiType: string, { origin = site, source = web as unknown } = {}) => {
    window.dispatchEvent(Object.assign(new MessageEvent('message', { data: [{ apiType, apiName: 'x' }], origin }), { source }))
    await new Promise((done) => setTimeout(done, 40))
  }
  return { screen, web, say }
}

it('tells the system information to its own sites alone, and only when the opened frame asks', async () => {
  const { web, say } = await openCheck()
  await say('getSystemInfo', { origin: 'https://other.example' })
  await say('getSystemInfo', { source: window })
  await say('success')
  await say('getUserInfo')
  expect(web.postMessage).not.toHaveBeenCalled()
  await say('getSystemInfo')
  const answer = { type: 'getSystemInfo', data: expect.objectContaining({ appInfo: expect.objectContaining({ deviceId: '' }) }) }
  expect(web.postMessage.mock.calls).toEqual([site, ...settings.identityCheckSites].map((origin) => [answer, origin]))
})

it.each<[string, closes: boolean]>([
  ['uni', true],
  ['back', false],
])('%s leads back, with the web page closed first: %s', async (apiType, closes) => {
  const { screen, say } = await openCheck()
  const back = vi.spyOn(nav, 'userBack').mockResolvedValue('done')
  await say(apiType)
  expect([back.mock.calls.length, screen.find('iframe').exists()]).toEqual([1, !closes])
})
