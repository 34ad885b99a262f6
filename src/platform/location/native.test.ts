import { beforeEach, expect, it, vi } from 'vitest'
import { getPosition } from './native'

const { plugin, permission, clearWatch } = vi.hoisted(() => ({ plugin: vi.fn(), permission: vi.fn(), clearWatch: vi.fn() }))
vi.mock('@capacitor/geolocation', () => ({
  Geolocation: { requestPermissions: async () => {}, getCurrentPosition: plugin, clearWatch },
}))
vi.mock('../apps/plugin', () => ({ AndroidApp: { checkPermissions: permission } }))

const webView = vi.fn((done: (position: object) => void) => done({ coords: { latitude: 1, longitude: 2 } }))

beforeEach(() => {
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition: webView } })
  webView.mockClear()
})

it('an Android phone without Google’s services is asked through the web view', async () => {
  permission.mockResolvedValue({ coarseLocation: 'granted' })
  expect(await getPosition()).toEqual({ latitude: 1, longitude: 2 })
  expect(plugin).not.toHaveBeenCalled()
})

it('who has refused isn’t asked a second time, which Android would take as his last word', async () => {
  permission.mockResolvedValue({ coarseLocation: 'prompt-with-rationale' })
  await expect(getPosition()).rejects.toThrow()
  expect([plugin.mock.calls, webView.mock.calls]).toEqual([[], []])
})

it('an iPhone that has found no place finds it later', async () => {
  vi.stubGlobal('Capacitor', { getPlatform: () => 'ios' })
  // After a failure the plugin answers nothing more, until it is told to end a watch.
  plugin.mockRejectedValueOnce(new Error('Nothing found')).mockReturnValue(new Promise(() => {}))
  clearWatch.mockImplementation(async () => plugin.mockResolvedValue({ coords: { latitude: 3, longitude: 4 } }))
  await expect(getPosition()).rejects.toThrow()
  expect(await getPosition()).toEqual({ latitude: 3, longitude: 4 })
})
