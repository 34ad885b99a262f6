import { afterEach, expect, it, vi } from 'vitest'
import { readClipboard } from './native'

/** What the phone answers to one look after the other. On iOS null is a text that the user doesn't let the app have. */
const shown = vi.hoisted(() => [] as (string | null)[])
vi.mock('./plugin', () => ({
  Pasteboard: {
    async hasText() {
      const value = shown[0] !== ''
      if (!value) shown.shift()
      return { value }
    },
  },
}))
vi.mock('@capacitor/clipboard', () => ({
  Clipboard: {
    async read() {
      const value = shown.shift()
      if (!value) throw new Error('There is no data on the clipboard')
      return { value, type: 'text/plain' }
    },
  },
}))
afterEach(() => vi.unstubAllGlobals())

const link = 'https://a.example/1'
it.each([
  ['android', 'is found, although the clipboard seems empty until the app has the focus', ['', '', link], link],
  ['ios', 'is found, although the clipboard seems empty until the app is active', ['', '', link], link],
  ['ios', 'is asked for once', [null, link], ''],
])('on %s a text copied in another app %s', async (system, _, looks, found) => {
  vi.stubGlobal('Capacitor', { getPlatform: () => system })
  shown.splice(0, Number.POSITIVE_INFINITY, ...looks)
  expect(await readClipboard()).toBe(found)
})
