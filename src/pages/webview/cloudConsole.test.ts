import { afterEach, expect, it, vi } from 'vitest'
import { handedOver } from '@/platform/standIns'
import { nav } from '@/router'
import { toastState } from '@/router/toast'
import { openPage } from '../../../test/openPage'

afterEach(() => vi.restoreAllMocks())

const site = 'https://console.example'

async function openConsole() {
  await openPage('/pages/standard/index', {}, { signedIn: true })
  await nav.push('/pages/webview/vov-plus', { url: `${site}/a?b=1`, device: 7, needLogin: true })
  const frame = await vi.waitFor(() => {
    const found = document.querySelector<HTMLIFrameElement>(`iframe[src="${site}/a?b=1&device=7&needLogin=true"]`)
    expect(found).toBeTruthy()
    return found!
  })
  const web = { postMessage: vi.fn() }
  Object.defineProperty(frame, 'contentWindow', { value: web })
  const sendMessage = (action: string, data?: unknown, { origin = site, type = 'FROM_H5' } = {}) =>
    window.dispatchEvent(
      Object.assign(new MessageEvent('message', { data: [{ type, action, data }], origin }), { source: web }),
    )
  return { web, sendMessage }
}

it("shows WeChat's login check over the console, and notifies the console when the check closes", async () => {
  const { web, sendMessage } = await openConsole()
  sendMessage('login', { url: 'https://check.example/', uuid: 'u' }, { origin: 'https://other.example' })
  sendMessage('login', { url: 'https://check.example/' })
  sendMessage('login', { url: 'https://check.example/one', uuid: 'u' })
  await vi.waitFor(() => expect(document.querySelector('iframe[src="https://check.example/one"]')).toBeTruthy())
  expect(web.postMessage).not.toHaveBeenCalled()
  ;[...document.querySelectorAll('button')].find(({ textContent }) => textContent === '返回')!.click()
  await vi.waitFor(() => expect(web.postMessage.mock.calls).toEqual([[{ type: 'FROM_UNIAPP', payload: true }, site]]))
})

it.each([
  ['logout', ['pages/standard/index']],
  ['auth', ['pages/standard/index', 'pages/my/set/auth']],
])('leaves the console when it sends "%s"', async (action, left) => {
  const { sendMessage } = await openConsole()
  sendMessage(action, undefined, { type: 'FROM_UNIAPP' })
  await new Promise((done) => setTimeout(done, 40))
  expect(nav.topRoute()).toBe('pages/webview/vov-plus')
  sendMessage(action)
  await vi.waitFor(() => expect(nav.pages().map(({ route }) => route)).toEqual(left))
})

it('saves a picture, and shows whether that has worked', async () => {
  const { sendMessage } = await openConsole()
  sendMessage('saveImage', 'no picture')
  await vi.waitFor(() => expect(toastState.text).toBe('图片保存失败'))
  expect(handedOver).toEqual([])
  sendMessage('saveImage', btoa('\x89PNG'))
  await vi.waitFor(() => expect(toastState.text).toBe('图片保存成功'))
  expect(handedOver).toHaveLength(1)
})
