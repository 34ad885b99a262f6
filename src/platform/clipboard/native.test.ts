import { afterEach, expect, it, vi } from 'vitest'
import { readClipboard } from './native'

/**
 * What the phone returns for one attempt after the other. On iOS, null means that the user refuses access to the text,
 * and undefined that the app isn't active yet.
 */
const shown = vi.hoisted(() => [] as (string | null | undefined)[])
vi.mock('@capacitor/app', () => ({
  App: {
    async getState() {
      const isActive = shown[0] !== undefined
      if (!isActive) shown.shift()
      return { isActive }
    },
  },
}))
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
  ['ios', 'is found, although the clipboard seems empty until the app is active', ['', undefined, link], link],
  ['ios', 'is requested only once when the user refuses', [null, link], 'refused'],
])('on %s, a text copied in another app %s', async (system, _, looks, found) => {
  vi.stubGlobal('Capacitor', { getPlatform: () => system })
  shown.splice(0, Number.POSITIVE_INFINITY, ...looks)
  expect(await readClipboard().catch(() => 'refused')).toBe(found)
})
