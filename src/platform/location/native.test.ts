import { beforeEach, expect, it, vi } from 'vitest'
import { getPosition } from './native'

const { plugin, permission, clearWatch } = vi.hoisted(() => ({
  plugin: vi.fn(),
  permission: vi.fn(),
  clearWatch: vi.fn(),
}))
vi.mock('@capacitor/geolocation', () => ({
  Geolocation: { requestPermissions: async () => {}, getCurrentPosition: plugin, clearWatch },
}))
vi.mock('../apps/plugin', () => ({ AndroidApp: { checkPermissions: permission } }))

const webView = vi.fn((done: (position: object) => void) => done({ coords: { latitude: 1, longitude: 2 } }))

beforeEach(() => {
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition: webView } })
  webView.mockClear()
})

it('uses the web view on Android, where Google’s services may be missing', async () => {
  permission.mockResolvedValue({ coarseLocation: 'granted' })
  expect(await getPosition()).toEqual({ latitude: 1, longitude: 2 })
  expect(plugin).not.toHaveBeenCalled()
})

it('does not ask the user again after a refusal, because Android would treat a second one as permanent', async () => {
  permission.mockResolvedValue({ coarseLocation: 'prompt-with-rationale' })
  await expect(getPosition()).rejects.toThrow()
  expect([plugin.mock.calls, webView.mock.calls]).toEqual([[], []])
})

it('finds the position on an iPhone after an earlier attempt has failed', async () => {
  vi.stubGlobal('Capacitor', { getPlatform: () => 'ios' })
  // After a failure the plugin doesn't respond any more until a watch is cleared.
  plugin.mockRejectedValueOnce(new Error('Nothing found')).mockReturnValue(new Promise(() => {}))
  clearWatch.mockImplementation(async () => plugin.mockResolvedValue({ coords: { latitude: 3, longitude: 4 } }))
  await expect(getPosition()).rejects.toThrow()
  expect(await getPosition()).toEqual({ latitude: 3, longitude: 4 })
})
