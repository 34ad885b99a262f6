import type { OpenWebViewOptions } from '@capgo/inappbrowser'
import { afterEach, expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { openPage } from '../../../test/openPage'
import { openWebview } from '.'

/** Behaves like the native side of the plugin: it has one view, and sends its events to all listeners. */
const phone = vi.hoisted(() => ({
  log: [] as string[],
  options: undefined as OpenWebViewOptions | undefined,
  scripts: [] as string[],
  listeners: {} as Record<string, (event?: unknown) => void>,
  emit(event: string, data?: unknown) {
    phone.listeners[event]?.(data)
  },
}))
vi.mock('@capgo/inappbrowser', () => ({
  BackgroundColor: {},
  InAppBrowser: {
    async addListener(event: string, listener: (event?: unknown) => void) {
      phone.listeners[event] = listener
    },
    async openWebView(options: OpenWebViewOptions) {
      phone.options = options
      phone.log.push(`open ${options.url}`)
    },
    async close() {
      phone.log.push('close')
      phone.emit('closeEvent', { url: '' })
    },
    async executeScript({ code }: { code: string }) {
      phone.scripts.push(code)
    },
  },
}))
vi.mock('../shell', async (original) => ({
  ...(await original<typeof import('../shell')>()),
  shellHas: (plugin: string) => plugin === 'InAppBrowser',
}))

afterEach(() => {
  phone.emit('closeEvent')
  phone.log = []
})

/**
 * Loads a page and runs the app's scripts in it. Resolves with a function that posts a message to the page's window.
 */
async function loadPage(origin: string) {
  phone.scripts = []
  phone.emit('browserPageLoaded')
  await vi.waitFor(() => expect(phone.scripts).toContain('last()'))
  const page = { mobileApp: { postMessage: (message: unknown) => phone.emit('messageFromWebview', message) } }
  const heard: ((event: object) => void)[] = []
  const addEventListener = (_: string, listener: (event: object) => void) => heard.push(listener)
  for (const code of phone.scripts.slice(0, -1)) {
    new Function('location', 'window', 'addEventListener', code)({ origin }, page, addEventListener)
  }
  return (data: unknown, source: object = page) => {
    for (const listener of heard) listener({ source, data })
  }
}

it('receives messages only from the given site, posted to its own window', async () => {
  const onMessage = vi.fn()
  await openWebview({
    url: 'https://check.example/',
    script: 'last()',
    messages: { origin: 'https://check.example', onMessage },
  })
  const say = await loadPage('https://check.example')
  say({ type: 'done' })
  expect(onMessage.mock.calls).toEqual([[{ type: 'done' }]])

  say('from an advertisement in the page', {})
  phone.emit('messageFromWebview', { detail: { message: 'without the secret' } })
  phone.emit('messageFromWebview', { type: 'without anything' })
  const sayElsewhere = await loadPage('https://other.example')
  sayElsewhere('from a site that the page has led on to')
  expect(onMessage).toHaveBeenCalledOnce()
})

it('closes the open page before the next one opens, and calls `onClose` once for each', async () => {
  const ends: string[] = []
  const first = await openWebview({ url: 'https://a.example/', onClose: () => ends.push('a') })
  const second = await openWebview({ url: 'https://b.example/', onClose: () => ends.push('b') })
  await first.close()
  expect(phone.log).toEqual(['open https://a.example/', 'close', 'open https://b.example/'])
  await expect(first.runScript('x')).rejects.toThrow('closed')
  await second.close()
  expect(ends).toEqual(['a', 'b'])
})

it('closes a payment page together with its host page, on a back press or when the app opens another page', async () => {
  await openPage('/pages/standard/index')
  const pay = () => nav.push('/pages/webview/alipay', { url: 'https://pay.example/?a=1', title: '支付宝支付' })
  await pay()
  await vi.waitFor(() => expect(phone.log).toEqual(['open https://pay.example/?a=1']))
  expect(phone.options).toMatchObject({ title: '支付宝支付', activeNativeNavigationForWebview: true })
  // The plugin handles Android's back press itself and only sends this event.
  phone.emit('closeEvent', { url: 'https://pay.example/' })
  await vi.waitFor(() => expect(nav.pages()).toHaveLength(1))

  await pay()
  await vi.waitFor(() => expect(phone.log).toHaveLength(2))
  await nav.push('/pages/standard/index')
  await vi.waitFor(() => expect(phone.log.at(-1)).toBe('close'))
  await vi.waitFor(() =>
    expect(nav.pages().map(({ route }) => route)).toEqual(['pages/standard/index', 'pages/standard/index']),
  )
})
