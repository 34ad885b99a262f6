import type { OpenWebViewOptions } from '@capgo/inappbrowser'
import { afterEach, expect, it, vi } from 'vitest'
import { nav } from '@/router'
import { openPage } from '../../../test/openPage'
import { openWebview } from '.'

/** The plugin as its native side behaves: one view, and events for all that listen. */
const phone = vi.hoisted(() => ({
  log: [] as string[],
  options: undefined as OpenWebViewOptions | undefined,
  scripts: [] as string[],
  listeners: {} as Record<string, (event?: unknown) => void>,
  tell(event: string, data?: unknown) {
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
      phone.tell('closeEvent', { url: '' })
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
  phone.tell('closeEvent')
  phone.log = []
})

/** Loads a page and runs there what the app wants to run in it. Answers how its window hears a message. */
async function loadPage(origin: string) {
  phone.scripts = []
  phone.tell('browserPageLoaded')
  await vi.waitFor(() => expect(phone.scripts).toContain('last()'))
  const page = { mobileApp: { postMessage: (message: unknown) => phone.tell('messageFromWebview', message) } }
  const heard: ((event: object) => void)[] = []
  const addEventListener = (_: string, listener: (event: object) => void) => heard.push(listener)
  for (const code of phone.scripts.slice(0, -1)) {
    new Function('location', 'window', 'addEventListener', code)({ origin }, page, addEventListener)
  }
  return (data: unknown, source: object = page) => {
    for (const listener of heard) listener({ source, data })
  }
}

it('hears the listed site alone, by its own window', async () => {
  const hear = vi.fn()
  await openWebview({ url: 'https://check.example/', script: 'last()', talk: { origin: 'https://check.example', hear } })
  const say = await loadPage('https://check.example')
  say({ type: 'done' })
  expect(hear.mock.calls).toEqual([[{ type: 'done' }]])

  say('from an advertisement in the page', {})
  phone.tell('messageFromWebview', { detail: { message: 'without the word' } })
  phone.tell('messageFromWebview', { type: 'without anything' })
  const sayElsewhere = await loadPage('https://other.example')
  sayElsewhere('from a site that the page has led on to')
  expect(hear).toHaveBeenCalledOnce()
})

it('closes the page that shows before the next one opens, and tells each of its own end once', async () => {
  const ends: string[] = []
  const first = await openWebview({ url: 'https://a.example/', onClose: () => ends.push('a') })
  const second = await openWebview({ url: 'https://b.example/', onClose: () => ends.push('b') })
  await first.close()
  expect(phone.log).toEqual(['open https://a.example/', 'close', 'open https://b.example/'])
  await expect(first.runScript('x')).rejects.toThrow('closed')
  await second.close()
  expect(ends).toEqual(['a', 'b'])
})

it('a payment page lies over the app, and takes its host along: on a back press, or when the app goes on', async () => {
  await openPage('/pages/standard/index')
  const pay = () => nav.push('/pages/webview/alipay', { url: 'https://pay.example/?a=1', title: '支付宝支付' })
  await pay()
  await vi.waitFor(() => expect(phone.log).toEqual(['open https://pay.example/?a=1']))
  expect(phone.options).toMatchObject({ title: '支付宝支付', activeNativeNavigationForWebview: true })
  // The plugin takes Android's back press and says only this.
  phone.tell('closeEvent', { url: 'https://pay.example/' })
  await vi.waitFor(() => expect(nav.pages()).toHaveLength(1))

  await pay()
  await vi.waitFor(() => expect(phone.log).toHaveLength(2))
  await nav.push('/pages/standard/index')
  await vi.waitFor(() => expect(phone.log.at(-1)).toBe('close'))
  await vi.waitFor(() => expect(nav.pages().map(({ route }) => route)).toEqual(['pages/standard/index', 'pages/standard/index']))
})
