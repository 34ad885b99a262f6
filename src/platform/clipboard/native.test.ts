import { expect, it, vi } from 'vitest'
import { readClipboard } from './native'

const shown = vi.hoisted(() => ['', '', 'https://a.example/1'])
vi.mock('@capacitor/clipboard', () => ({
  Clipboard: {
    async read() {
      const value = shown.shift()
      if (!value) throw new Error('There is no data on the clipboard')
      return { value, type: 'text/plain' }
    },
  },
}))

it('a text copied in another app is found, although Android shows an empty clipboard until the app has the focus', async () => {
  expect(await readClipboard()).toBe('https://a.example/1')
})
